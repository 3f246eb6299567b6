#include "events/travel/ZORTravelSouvenirScrapbookElements.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "events/travel/ZORTravelEventDefinition.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORGenericTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/framework/widgets/ZAVUIGenieEffect.h"

namespace ZOR {

using Hooks = ZORCoreAudioHooks;

ENGINE_COMPONENT(ZORTravelSouvenirScrapbookElements)

bool ZORTravelSouvenirScrapbookElements::isShowing() const {
  return object()->isActive();
}

void ZORTravelSouvenirScrapbookElements::SetRoom(float below, float above) {
  room->offsetMin({0.0f, below});
  room->offsetMax({0.0f, -above});
}

// --- Opening ---

void ZORTravelSouvenirScrapbookElements::AnimateScrapbookIn(const Souvenirs& souvenirs, glm::vec3 shop,
                                                            bool isJourneyCompleted,
                                                            const engine::Callback<>& onCompleted) {
  const size_t count = std::min(souvenirs.size(), rewardList.size());
  if (count == 0) return onCompleted();
  object()->SetActive(true);
  for (size_t i = 0; i < rewardList.size(); i++) {
    rewardList[i]->object()->SetActive(i < count);
    if (i < count) rewardImageList[i]->sprite(souvenirs[i]);
  }
  newest = rewardList[count - 1];
  placeOfNewest = newest->localPosition();
  eventCompletedCanvasGroup->object()->SetActive(false);
  dimmer->alpha(0.0f);
  shine->alpha(0.0f);
  shine->transform()->localPosition(placeOfNewest);
  SlideIn(0.0f);

  const auto play = [this](const engine::Callback<float>& change, const ZORTweenTiming& timing) {
    const auto tween = engine::Make<ZORGenericTweener>(
        ZORGenericTweener::PerformTweenFunction(this, [change](float share) { change(share); }), timing);
    running.Play(tween);
    return tween;
  };
  running.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(
      0.0f, 1.0f, dimmer,
      {.duration = dimmerDuration, .delay = scrapbookSlideInDelay, .easing = ZORTweenerBaseTweenEasing::IOSEaseOut}));
  play({this, &ZORTravelSouvenirScrapbookElements::SlideIn},
       {.duration = scrapbookSlideInDuration, .delay = scrapbookSlideInDelay, .easing = scrapbookSlideInEasing})
      ->onTweenBegan += {this, [] { Hooks::Play(&Hooks::travelSouvenirSagamapScrapbookSlideIn); }};
  // The souvenir and the page arrive together.
  Hooks::Play(&Hooks::travelSouvenirBadgeMovesUp);
  play({this, [this, shop](float share) { FlyNewest(shop, share); }},
       {.duration = scrapbookSlideInDelay + scrapbookSlideInDuration, .easing = badgeFlyEasing});
  const bool isCharm = count == ZORTravelSouvenirEventDefinition::KEYCHAIN;
  const engine::Curve& scale = isCharm ? badgeToScrapbookKeychainScaleCurve : badgeToScrapbookStampedScaleCurve;
  play({this, [this, scale](float share) { newest->localScale(glm::vec3(scale.Evaluate(share))); }},
       {.duration = badgeScaleDuration});

  const float isThere = std::max(badgeScaleDuration, scrapbookSlideInDelay + scrapbookSlideInDuration);
  running.After(isThere, {this, [] { Hooks::Play(&Hooks::travelSouvenirTokenShines); }});
  play({this,
        [this](float share) {
          shine->alpha(std::min(1.0f, 4.0f * share * (1.0f - share)));
          shine->transform()->localEulerAngles({0.0f, 0.0f, -40.0f * share});
        }},
       {.duration = shineDuration, .delay = isThere});
  if (isJourneyCompleted) return Celebrate(isThere, onCompleted);
  running.After(isThere, onCompleted);
}

void ZORTravelSouvenirScrapbookElements::OnFrame() {
  if (!pouring && ZAVUIManagerBase::instance()->IsPlayerInAHurry()) running.Finish();
}

void ZORTravelSouvenirScrapbookElements::SlideIn(float share) {
  const float width = ZAVUIManagerBase::GetCanvasSize().x;
  scrapbookParentTransform->anchoredPosition({(share - 1.0f) * width, 0.0f});
}

// While the page is still sliding, the souvenir already flies to its final place.
void ZORTravelSouvenirScrapbookElements::FlyNewest(glm::vec3 shop, float share) {
  const glm::vec3 slide = room->TransformVector(glm::vec3(scrapbookParentTransform->anchoredPosition(), 0.0f));
  const glm::vec3 place = newest->parent()->TransformPoint(placeOfNewest) - slide;
  newest->position(glm::mix(shop, place, share));
}

void ZORTravelSouvenirScrapbookElements::Celebrate(float delay, const engine::Callback<>& onCompleted) {
  running.After(delay + eventCompletedConfettiDelay, {this, [this] {
                                                        eventCompletedParticles->SetActive(true);
                                                        Hooks::Play(&Hooks::travelSouvenirEventCompleted);
                                                      }});
  const auto text = engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(this,
                                              [this](float share) {
                                                eventCompletedCanvasGroup->object()->SetActive(true);
                                                eventCompletedCanvasGroup->alpha(std::min(3.0f * share, 1.0f));
                                                eventCompletedCanvasGroup->transform()->localScale(
                                                    glm::vec3(2.2f - 1.2f * share));
                                              }),
      ZORTweenTiming{.duration = eventCompletedTextInDuration,
                     .delay = delay + eventCompletedTextInDelay,
                     .easing = ZORTweenerBaseTweenEasing::BackOut,
                     .onComplete = onCompleted});
  running.Play(text);
}

// --- Closing ---

void ZORTravelSouvenirScrapbookElements::AnimateScrapbookToBadgeButton(engine::Ref<engine::RectTransform> button,
                                                                       const engine::Callback<>& onCompleted) {
  CancelAnimations();
  Hooks::Play(&Hooks::travelSouvenirSagamapScrapbookSlideOut);
  const auto ui = ZAVUIManagerBase::instance();
  const engine::Callback<> onGone(this, [this, onCompleted] {
    object()->SetActive(false);
    onCompleted();
  });
  const auto prefab = ui->prefabDefs().uiGenieEffectPrefab.LoadFromResources<ZAVUIGenieEffect>();
  if (!prefab) return onGone();
  const engine::Ref<ZAVUIGenieEffect> genie = engine::Instantiate(prefab, ui->uiRoot);
  genie->SetupEffect(*scrapbookImageRectTransform, true);
  genie->transform()->SetAsLastSibling();
  scrapbookImageRectTransform->object()->SetActive(false);
  running.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(1.0f, 0.0f, dimmer, {.duration = dimmerDuration}));
  pouring = genie->PlayEffectAnimation(button,
                                       {this,
                                        [genie, onGone] {
                                          genie->object()->Destroy();
                                          onGone();
                                        }},
                                       POURING_DURATION);
}

void ZORTravelSouvenirScrapbookElements::CancelAnimations() {
  running.Finish();
  if (const auto last = std::exchange(pouring, nullptr)) last->Remove();
}

void ZORTravelSouvenirScrapbookElements::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("room", room);
  fields.Needs("scrapbookParentTransform", scrapbookParentTransform);
  fields.Needs("scrapbookImageRectTransform", scrapbookImageRectTransform);
  fields.Needs("dimmer", dimmer);
  fields.Needs("rewardList", rewardList);
  fields.Needs("rewardImageList", rewardImageList);
  fields.Needs("shine", shine);
  fields.Needs("eventCompletedCanvasGroup", eventCompletedCanvasGroup);
  fields.Needs("eventCompletedParticles", eventCompletedParticles);
  fields("dimmerDuration", dimmerDuration);
  fields("scrapbookSlideInDelay", scrapbookSlideInDelay);
  fields("scrapbookSlideInDuration", scrapbookSlideInDuration);
  fields("scrapbookSlideInEasing", scrapbookSlideInEasing);
  fields("badgeFlyEasing", badgeFlyEasing);
  fields("badgeScaleDuration", badgeScaleDuration);
  fields.Needs("badgeToScrapbookStampedScaleCurve", badgeToScrapbookStampedScaleCurve);
  fields.Needs("badgeToScrapbookKeychainScaleCurve", badgeToScrapbookKeychainScaleCurve);
  fields("shineDuration", shineDuration);
  fields("eventCompletedConfettiDelay", eventCompletedConfettiDelay);
  fields("eventCompletedTextInDelay", eventCompletedTextInDelay);
  fields("eventCompletedTextInDuration", eventCompletedTextInDuration);
}

}  // namespace ZOR
