#include "foundation/TextLabelExtensions.h"

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Font.h"
#include "engine/text/TextMaterial.h"
#include "engine/ui/Label.h"
#include "foundation/GameObjectExtensions.h"

namespace ZOR {

namespace {

// Keeps the text material that only the label of this object uses.
class OwnTextMaterial final : public engine::Component {
 public:
  std::shared_ptr<engine::TextMaterial> material;
};
ENGINE_COMPONENT(OwnTextMaterial)

}  // namespace

namespace TextLabelExtensions {

void SetText(const Labels& argLabels, const std::string& argTextToSet) {
  for (const engine::Ref<engine::Label>& label : argLabels) label->text(argTextToSet);
}

void SetColor(const Labels& argLabels, const engine::Color& argColor) {
  for (const engine::Ref<engine::Label>& label : argLabels) label->color(argColor);
}

void SetFont(const Labels& argLabels, engine::Ref<engine::Font> argFont) {
  for (const engine::Ref<engine::Label>& label : argLabels) label->font(argFont);
}

void SetUnderlayColor(engine::Label& argLabel, const engine::Color& argColor) {
  const auto own = GameObjectExtensions::AddOrGetComponentIfExists<OwnTextMaterial>(*argLabel.object());
  const auto shown = argLabel.textMaterial();
  const auto material = shown ? engine::Make<engine::TextMaterial>(*shown) : engine::Make<engine::TextMaterial>();
  material->underlayColor = argColor;
  argLabel.textMaterial(material);
  own->material = material;
}

}  // namespace TextLabelExtensions
}  // namespace ZOR
