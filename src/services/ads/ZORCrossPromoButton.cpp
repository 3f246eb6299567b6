#include "services/ads/ZORCrossPromoButton.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "tween/ZORAnchoredPositionTweener.h"
#include "tween/ZORTweenSequenceController.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCrossPromoButton)

void ZORCrossPromoButton::Init() {
  const engine::Callback<> onClick(this, &ZORCrossPromoButton::ClickAction);
  button->onClick -= onClick;
  button->onClick += onClick;
  if (const auto promotions = ZORCrossPromoManager::instance()) {
    const engine::Callback<const std::string&> onReady(this, &ZORCrossPromoButton::OnCrossPromoAdReady);
    promotions->CrossPromoAdReady -= onReady;
    promotions->CrossPromoAdReady += onReady;
    // While the server's list has no game for this button, the button waits for the next list.
    const engine::Callback<> onAssigned(this, &ZORCrossPromoButton::SetupCrossPromoButton);
    promotions->CrossPromoImagesCachedEvent -= onAssigned;
    promotions->CrossPromoImagesCachedEvent += onAssigned;
  }
  SetupCrossPromoButton();
}

void ZORCrossPromoButton::OnCrossPromoAdReady(const std::string& tag) {
  if (tag == _crossPromoTag) SetupCrossPromoButton();
}

bool ZORCrossPromoButton::IsCrossPromoButtonReady() const {
  const auto promotions = ZORCrossPromoManager::instance();
  return promotions && promotions->IsCrossPromoAdReady(_crossPromoTag);
}

void ZORCrossPromoButton::SetupCrossPromoButton() {
  const bool isReady = IsCrossPromoButtonReady();
  object()->SetActive(isReady);
  if (!isReady) return;
  const ZORCrossPromoManager::Promo& promo = *ZORCrossPromoManager::instance()->GetPromo(_crossPromoTag);
  SetImageAndTitle(promo.image, promo.data->titleText);
}

void ZORCrossPromoButton::SetImageAndTitle(std::shared_ptr<engine::Texture> texture, const std::string& title) {
  image->texture(std::move(texture));
  button->label->text(title);
}

void ZORCrossPromoButton::ImpressionAction() const {
  if (const auto promotions = ZORCrossPromoManager::instance()) promotions->CrossPromoSpotImpression(_crossPromoTag);
}

void ZORCrossPromoButton::ClickAction() {
  if (const auto promotions = ZORCrossPromoManager::instance()) promotions->CrossPromoAdClick(_crossPromoTag);
}

glm::vec2 ZORCrossPromoButton::GetCrossPromoImageSize() const {
  return image ? image->rectTransform()->size() : glm::vec2(0.0f);
}

void ZORCrossPromoButton::AnimateButtonPulse(ZORTweenSequenceController& sequence,
                                             const ZORCrossPromoButtonPulse& pulse, size_t number) {
  const engine::Ref<engine::RectTransform> target = button->rectTransform();
  const glm::vec2 rest = target->anchoredPosition();
  const auto at = [rest](float height) { return rest + glm::vec2(0.0f, height); };
  struct Move {
    glm::vec2 to;
    float seconds;
  };
  const Move moves[] = {{at(pulse.buttonAnimHeight1), pulse.buttonAnimUp1Duration},
                        {at(-pulse.buttonDropHeight), pulse.buttonAnimDropDuration},
                        {at(pulse.buttonAnimHeight2), pulse.buttonAnimUp2Duration},
                        {rest, pulse.buttonAnimDropDuration}};
  glm::vec2 from = rest;
  float delay = pulse.startAnimDelay + static_cast<float>(number) * pulse.buttonAnimInBetweenDelay;
  for (const Move& move : moves) {
    sequence.AddTweener(ZORAnchoredPositionTweener::GetPooledTween(
        from, move.to, target, {.duration = move.seconds, .delay = delay, .easing = pulse.buttonAnimEasing}));
    from = move.to;
    delay += move.seconds;
  }
  sequence.onSequenceCleanup += {target, [target, rest](bool, bool) { target->anchoredPosition(rest); }};
}

void ZORCrossPromoButton::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("crossPromoTag", _crossPromoTag);
  fields.Needs("button", button);
  fields.Needs("image", image);
}

void ZORCrossPromoButtonPulse::Fields(engine::FieldVisitor& fields) {
  fields("startAnimDelay", startAnimDelay);
  fields("buttonAnimInBetweenDelay", buttonAnimInBetweenDelay);
  fields("buttonAnimHeight1", buttonAnimHeight1);
  fields("buttonAnimHeight2", buttonAnimHeight2);
  fields("buttonDropHeight", buttonDropHeight);
  fields("buttonAnimUp1Duration", buttonAnimUp1Duration);
  fields("buttonAnimUp2Duration", buttonAnimUp2Duration);
  fields("buttonAnimDropDuration", buttonAnimDropDuration);
  fields("buttonAnimEasing", buttonAnimEasing);
}

}  // namespace ZOR
