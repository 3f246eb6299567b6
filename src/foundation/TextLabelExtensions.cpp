#include "foundation/TextLabelExtensions.h"

#include "engine/text/Font.h"
#include "engine/ui/Label.h"

namespace ZOR::TextLabelExtensions {

void SetText(const Labels& argLabels, const std::string& argTextToSet) {
  for (const engine::Ref<engine::Label>& label : argLabels) label->text(argTextToSet);
}

void SetColor(const Labels& argLabels, const engine::Color& argColor) {
  for (const engine::Ref<engine::Label>& label : argLabels) label->color(argColor);
}

void SetFont(const Labels& argLabels, engine::Ref<engine::Font> argFont) {
  for (const engine::Ref<engine::Label>& label : argLabels) label->font(argFont);
}

}  // namespace ZOR::TextLabelExtensions
