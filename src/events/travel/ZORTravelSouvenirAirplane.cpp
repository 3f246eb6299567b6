#include "events/travel/ZORTravelSouvenirAirplane.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORTimerManager.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORGenericTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

ENGINE_COMPONENT(ZORTravelSouvenirAirplane)

// The callback opens the next screen, which takes a while. So nothing else is done in the frame of the callback.
void ZORTravelSouvenirAirplane::Fly(float delay, const engine::Callback<>& onScreenCovered) {
  Place(0.0f);
  const auto land = [this, onScreenCovered] {
    // Started before the callback, so that the sky fades even if the callback throws.
    ZORTimerManager::instance()->StartFrameTimer(1, {this, [this] { FadeOut(); }});
    onScreenCovered();
  };
  const auto arrive = [this, land] {
    particles->SetActive(false);
    ZORTimerManager::instance()->StartFrameTimer(1, {this, land});
  };
  const auto flight = engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(this, [this](float share) { Place(share); }),
      ZORTweenTiming{.duration = AIRPLANE_FLY_DURATION, .delay = delay, .onComplete = {this, arrive}});
  flight->onTweenBegan += {this, [] { ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::travelSouvenirSagamapTransition); }};
  flight->Start();
}

// Moves the plane from two screens right of the middle to two screens left of it. The width of the screen is read each
// time, since the device can be turned meanwhile.
void ZORTravelSouvenirAirplane::Place(float share) {
  const float width = ZAVUIManagerBase::GetCanvasSize().x;
  RectTransformExtensions::SetSizeDeltaX(*mapBlocker, width);
  rectTransform()->anchoredPosition({(2.0f - 4.0f * share) * width, 0.0f});
}

void ZORTravelSouvenirAirplane::FadeOut() {
  ZORCanvasGroupAlphaTweener::GetPooledTween(1.0f, 0.0f, canvasGroup,
                                             {.duration = AIRPLANE_FADE_OUT_DURATION,
                                              .easing = ZORTweenerBaseTweenEasing::IOSEaseIn,
                                              .onComplete = {this, [this] { object()->Destroy(); }}})
      ->Start();
}

void ZORTravelSouvenirAirplane::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("mapBlocker", mapBlocker);
  fields.Needs("canvasGroup", canvasGroup);
  fields.Needs("particles", particles);
}

}  // namespace ZOR
