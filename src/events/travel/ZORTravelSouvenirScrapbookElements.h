#pragma once

#include <memory>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "tween/ZORRunningTweens.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace engine {
class CanvasGroup;
class Image;
class RectTransform;
class Sprite;
}  // namespace engine

namespace ZOR {

// The page for the souvenirs of a journey, which slides over the map. When the player closes the page, it disappears
// into the button to the badges.
class ZORTravelSouvenirScrapbookElements final : public engine::Component {
 public:
  using Souvenirs = std::vector<std::shared_ptr<engine::Sprite>>;

  bool isShowing() const;
  // Places the page between the bars of the map, whose heights are in units of the canvas.
  void SetRoom(float below, float above);

  // Opens the page. The last souvenir is the new one, and flies in from its shop.
  void AnimateScrapbookIn(const Souvenirs& souvenirs, glm::vec3 shop, bool isJourneyCompleted,
                          const engine::Callback<>& onCompleted);
  void AnimateScrapbookToBadgeButton(engine::Ref<engine::RectTransform> button, const engine::Callback<>& onCompleted);
  // Ends all animations as if they had played out.
  void CancelAnimations();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnFrame() override;

 private:
  static constexpr float POURING_DURATION = 1.0f;

  void SlideIn(float share);
  void FlyNewest(glm::vec3 shop, float share);
  void Celebrate(float delay, const engine::Callback<>& onCompleted);

  engine::Ref<engine::RectTransform> room;
  engine::Ref<engine::RectTransform> scrapbookParentTransform;     // slides over the map
  engine::Ref<engine::RectTransform> scrapbookImageRectTransform;  // the page with all that is on it
  engine::Ref<engine::CanvasGroup> dimmer;
  std::vector<engine::Ref<engine::RectTransform>> rewardList;  // one place for each souvenir
  std::vector<engine::Ref<engine::Image>> rewardImageList;
  engine::Ref<engine::CanvasGroup> shine;  // behind the new souvenir
  // A text that is stamped on the page when the journey is completed.
  engine::Ref<engine::CanvasGroup> eventCompletedCanvasGroup;
  engine::Ref<engine::SceneObject> eventCompletedParticles;

  float dimmerDuration = 0.2f;
  float scrapbookSlideInDelay = 0.5f;
  float scrapbookSlideInDuration = 0.6f;
  ZORTweenerBaseTweenEasing scrapbookSlideInEasing = ZORTweenerBaseTweenEasing::CubeOut;
  ZORTweenerBaseTweenEasing badgeFlyEasing = ZORTweenerBaseTweenEasing::CubeOut;
  float badgeScaleDuration = 1.4f;
  engine::Curve badgeToScrapbookStampedScaleCurve;   // for stickers and stamps, which are pressed on the page
  engine::Curve badgeToScrapbookKeychainScaleCurve;  // for keychains, which are hung on the page
  float shineDuration = 1.0f;
  float eventCompletedConfettiDelay = 0.25f;
  float eventCompletedTextInDelay = 0.5f;
  float eventCompletedTextInDuration = 0.5f;

  ZORRunningTweens running;
  std::shared_ptr<ZORTweenerBase> pouring;
  engine::Ref<engine::RectTransform> newest;
  glm::vec3 placeOfNewest{0.0f};
};

}  // namespace ZOR
