#pragma once

#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"

namespace engine {
class Font;
class Label;
}  // namespace engine

// Functions that change many labels at once, or do several steps for one label.
// This game doesn't use the functions.
namespace ZOR::TextLabelExtensions {

using Labels = std::vector<engine::Ref<engine::Label>>;

void SetText(const Labels& argLabels, const std::string& argTextToSet);
void SetColor(const Labels& argLabels, const engine::Color& argColor);
void SetFont(const Labels& argLabels, engine::Ref<engine::Font> argFont);
// Colours the shadow under the label's letters. Other labels with the same material keep their colour.
void SetUnderlayColor(engine::Label& argLabel, const engine::Color& argColor);

}  // namespace ZOR::TextLabelExtensions
