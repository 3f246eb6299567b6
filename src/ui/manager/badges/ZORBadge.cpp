#include "ui/manager/badges/ZORBadge.h"

#include "engine/assets/Assets.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "ui/manager/badges/ZORBadgeOptions.h"

namespace ZOR {

ENGINE_COMPONENT(ZORBadge)
ENGINE_COMPONENT(ZORBadgeOptions)

namespace {

constexpr float kFadeInDuration = 0.25f;
constexpr float kScaleOfDot = 0.7f;  // badges without text are smaller

struct Place {
  AnchorPreset anchor;
  glm::vec2 direction;
};
// In the order of ZORBadgeLocation.
constexpr Place kPlaces[] = {
    {AnchorPreset::TopRight, {1, 1}},     {AnchorPreset::TopCenter, {0, 1}},     {AnchorPreset::TopLeft, {-1, 1}},
    {AnchorPreset::MiddleLeft, {-1, 0}},  {AnchorPreset::MiddleCenter, {0, 0}},  {AnchorPreset::MiddleRight, {1, 0}},
    {AnchorPreset::BottomRight, {1, -1}}, {AnchorPreset::BottomCenter, {0, -1}}, {AnchorPreset::BottomLeft, {-1, -1}},
};

const Place& PlaceOf(ZORBadgeLocation location) {
  const auto index = static_cast<size_t>(location);
  return kPlaces[index < std::size(kPlaces) ? index : static_cast<size_t>(ZORBadgeLocation::MiddleCenter)];
}

}  // namespace

engine::Ref<ZORBadge> ZORBadge::Attach(const engine::Ref<engine::Component>& target, bool useDefaultText,
                                       const std::string& badgeResourcePath) {
  if (!target) return nullptr;
  Remove(target);
  const auto prefab =
      engine::Assets::LoadTemplate(badgeResourcePath.empty() ? BADGE_PREFAB_RESOURCE_PATH : badgeResourcePath);
  if (!prefab) return nullptr;
  const engine::Ref<engine::SceneObject> copy = engine::Instantiate(prefab, target->transform());
  const auto group = copy->AddComponent<engine::CanvasGroup>();
  ZORCanvasGroupAlphaTweener::GetPooledTween(0.0f, 1.0f, group, {.duration = kFadeInDuration})->Start();

  const engine::Ref<ZORBadge> badge = copy->GetComponent<ZORBadge>();
  if (useDefaultText) {
    badge->SetContent(DEFAULT_BADGE_TEXT);
  } else {
    badge->RemoveContent();
  }
  if (const auto options = target->GetComponent<ZORBadgeOptions>()) badge->ApplyOptions(*options);
  if (!useDefaultText && badgeResourcePath.empty()) badge->SetScale(badge->transform()->localScale().x * kScaleOfDot);
  return badge;
}

void ZORBadge::Remove(const engine::Ref<engine::Component>& target) {
  if (!target) return;
  // Finds badges on hidden layouts, too. Otherwise these layouts would get a second badge later.
  if (const auto badge = target->GetComponentInChildren<ZORBadge>(engine::Among::All)) badge->object()->Destroy();
}

void ZORBadge::SetContent(const std::string& text) {
  SetDisplayedIcon(IconType::None);
  textComponent->object()->SetActive(true);
  textComponent->text(text);
}

void ZORBadge::SetContent(IconType iconType) {
  textComponent->object()->SetActive(false);
  SetDisplayedIcon(iconType);
}

void ZORBadge::RemoveContent() {
  textComponent->object()->SetActive(false);
}

void ZORBadge::SetDisplayedIcon(IconType iconType) {
  starIcon->SetActive(iconType == IconType::Star);
}

void ZORBadge::SetPosition(Location location, PivotPreset pivot, glm::vec2 offset) {
  const engine::Ref<engine::RectTransform> own = rectTransform();
  RectTransformExtensions::SetAnchor(*own, GetAnchorPresetForLocation(location));
  RectTransformExtensions::SetPivot(*own, pivot);
  own->localPosition({});
  own->anchoredPosition(offset);
}

void ZORBadge::SetPosition(const engine::Label& label, Location location, PivotPreset pivot, glm::vec2 offset) {
  SetPosition(label, label.textBounds().size(), location, pivot, offset);
}

void ZORBadge::SetPositionWithPreferredValues(const engine::Label& label, Location location, PivotPreset pivot,
                                              glm::vec2 offset) {
  SetPosition(label, {label.preferredWidth(), label.preferredHeight()}, location, pivot, offset);
}

void ZORBadge::SetPosition(const engine::Label& label, glm::vec2 textSize, Location location, PivotPreset pivot,
                           glm::vec2 offset) {
  const engine::Ref<engine::RectTransform> own = rectTransform();
  RectTransformExtensions::SetAnchor(*own, AnchorPreset::MiddleCenter);
  RectTransformExtensions::SetPivot(*own, pivot);
  const glm::vec2 middle = label.rectTransform()->rect().center();
  const glm::vec3 place = own->parent()->InverseTransformPoint(label.transform()->TransformPoint({middle, 0.0f}));
  const glm::vec2 edge = GetOffsetFactorForLocation(location) * textSize * 0.5f;
  own->localPosition({glm::vec2(place) + edge + offset, 0.0f});
}

void ZORBadge::SetScale(float scale) {
  transform()->localScale(glm::vec3(scale));
}

void ZORBadge::ApplyOptions(const ZORBadgeOptions& options) {
  SetPosition(options.badgeLocation(), options.pivotLocation(), options.offset());
  SetScale(options.scale());
}

AnchorPreset ZORBadge::GetAnchorPresetForLocation(Location location) {
  return PlaceOf(location).anchor;
}

glm::vec2 ZORBadge::GetOffsetFactorForLocation(Location location) {
  return PlaceOf(location).direction;
}

void ZORBadge::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("textComponent", textComponent);
  fields.Needs("starIcon", starIcon);
}

void ZORBadgeOptions::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  _badgeOptions.Fields(fields);
}

void ZORButtonBadgeOptions::Fields(engine::FieldVisitor& fields) {
  fields("scale", _scale);
  fields("offset", _offset);
  fields("badgeLocation", _badgeLocation);
  fields("pivot", _pivot);
}

}  // namespace ZOR
