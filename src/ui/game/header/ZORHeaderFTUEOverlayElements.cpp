#include "ui/game/header/ZORHeaderFTUEOverlayElements.h"

#include "engine/core/Format.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/views/ZORPresentationParams.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

constexpr float SPACER_FLEXIBLE_WIDTH = 10000.0f;  // large enough to take all remaining space

engine::Ref<ZORHeaderController> Header() {
  return ZAVUIManager::instance()->inGameHeader;
}

}  // namespace

ENGINE_COMPONENT(ZORHeaderFTUEOverlayElements)

void ZORHeaderFTUEOverlayElements::SetTextOnCurrentOverlay(const std::string& text) {
  ftueLabel->text(text);
}

engine::Ref<engine::Image> ZORHeaderFTUEOverlayElements::GetButtonImage(OverlayType type) const {
  const auto header = Header();
  const auto shown = header ? header->currentlyDisplayedElement() : nullptr;
  if (!shown) return nullptr;
  const auto& button = type == OverlayType::Settings ? shown->buttonSettings : shown->buttonDealType;
  return button ? button->targetGraphic().As<engine::Image>() : nullptr;
}

glm::vec2 ZORHeaderFTUEOverlayElements::PlaceOf(const engine::RectTransform& part, glm::vec2 localPoint) const {
  const engine::Ref<engine::RectTransform> own = rectTransform();
  const glm::vec2 place = own->InverseTransformPoint(part.TransformPoint(glm::vec3(localPoint, 0.0f)));
  return {place.x - own->rect().x, own->rect().yMax() - place.y};
}

void ZORHeaderFTUEOverlayElements::EnableSpecificOverlay(OverlayType type) {
  lastOverlay = type;
  const bool isKnown = type >= OverlayType::Settings && type <= OverlayType::Calendar;
  if (!isKnown) ZORLogger::LogError(engine::Format("No FTUE overlay defined for: {0}", static_cast<int32_t>(type)));
  const engine::Ref<engine::Image> image = isKnown ? GetButtonImage(type) : nullptr;
  iconContainer->object()->SetActive(static_cast<bool>(image));
  if (!image) return;

  const engine::RectTransform& button = *image->rectTransform();
  icon->sprite(image->sprite());
  icon->rectTransform()->SetSize(button.size());
  iconContainer->SetSize(button.size());
  iconContainer->position(button.TransformPoint(glm::vec3(button.rect().center(), 0.0f)));
  arrowTransform->SetInsetFromEdge(engine::Edge::Top, button.size().y + arrowVerticalOffset, arrowTransform->size().y);

  const float width = rectTransform()->size().x;
  const bool isLeft = PlaceOf(*iconContainer, iconContainer->rect().center()).x < width / 2.0f;
  arrowTransform->localScale({isLeft ? 1.0f : -1.0f, 1.0f, 1.0f});
  // xMax is the right end of the arrow, or the left end when the arrow is mirrored.
  const glm::vec2 arrowEnd = PlaceOf(*arrowTransform, {arrowTransform->rect().xMax(), arrowTransform->rect().y});
  engine::LayoutElement& beside = isLeft ? *leftLabelSpacer : *rightLabelSpacer;
  engine::LayoutElement& free = isLeft ? *rightLabelSpacer : *leftLabelSpacer;
  beside.minWidth((isLeft ? arrowEnd.x : width - arrowEnd.x) + labelLeadingOffset);
  beside.flexibleWidth(0.0f);
  free.minWidth(labelTrailingOffset);
  free.flexibleWidth(SPACER_FLEXIBLE_WIDTH);
  engine::Padding padding = labelLayoutGroup->padding();
  padding.top = static_cast<int>(arrowEnd.y);
  labelLayoutGroup->padding(padding);
  ftueLabel->fontSize(ZAVUIManager::isTablet() ? tabletTextSize : phoneTextSize);
}

void ZORHeaderFTUEOverlayElements::FollowHeader() {
  const auto header = Header();
  if (!header) return;
  const engine::Callback<> onMoved(this, &ZORHeaderFTUEOverlayElements::OnHeaderMoved);
  header->onFloatingButtonRepositioned -= onMoved;  // prevents a second subscription when the screen changes twice
  header->onFloatingButtonRepositioned += onMoved;
}

void ZORHeaderFTUEOverlayElements::OnHeaderMoved() {
  Header()->onFloatingButtonRepositioned -= {this, &ZORHeaderFTUEOverlayElements::OnHeaderMoved};
  EnableSpecificOverlay(lastOverlay);
}

void ZORHeaderFTUEOverlayElements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields("backgroundButton", backgroundButton);
  fields.Needs("iconContainer", iconContainer);
  fields.Needs("icon", icon);
  fields.Needs("arrowTransform", arrowTransform);
  fields.Needs("ftueLabel", ftueLabel);
  fields.Needs("leftLabelSpacer", leftLabelSpacer);
  fields.Needs("rightLabelSpacer", rightLabelSpacer);
  fields.Needs("labelLayoutGroup", labelLayoutGroup);
  fields("arrowVerticalOffset", arrowVerticalOffset);
  fields("labelLeadingOffset", labelLeadingOffset);
  fields("labelTrailingOffset", labelTrailingOffset);
  fields("phoneTextSize", phoneTextSize);
  fields("tabletTextSize", tabletTextSize);
}

}  // namespace ZOR
