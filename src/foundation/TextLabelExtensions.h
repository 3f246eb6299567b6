#pragma once

#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"

namespace engine {
class Font;
class Label;
}  // namespace engine

// Many labels at once, or what takes a few steps for one.
namespace ZOR::TextLabelExtensions {

using Labels = std::vector<engine::Ref<engine::Label>>;

void SetText(const Labels& argLabels, const std::string& argTextToSet);
void SetColor(const Labels& argLabels, const engine::Color& argColor);
void SetFont(const Labels& argLabels, engine::Ref<engine::Font> argFont);
// The shadow under its letters. Others that are drawn with the same material keep theirs.
void SetUnderlayColor(engine::Label& argLabel, const engine::Color& argColor);

}  // namespace ZOR::TextLabelExtensions
