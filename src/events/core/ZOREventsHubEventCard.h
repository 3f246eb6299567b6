#pragma once

#include <memory>

#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class Graphic;
class Image;
class Label;
class Slider;
class Transform;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZORButton;
class ZOREventInstance;

class ZOREventsHubEventCard final : public engine::Component {
 public:
  using Event = std::shared_ptr<ZOREventInstance>;

  // Called when the player has pressed the card's button or its picture.
  engine::Callback<const Event&> onSelected;

  // isFirst is true for the first event in the list that can be played. Its button is the main button of the screen.
  void Configure(const Event& event, bool isFirst);
  void UpdateEventTimeText();
  // Called when the event begins or ends while its card is in view.
  void UpdateEventTimeState(const Event& event);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  using Object = engine::Ref<engine::SceneObject>;

  void UpdateEventCardTheme(bool isUpcoming);
  void UpdateEventPlayableStatus();
  void UpdateProgressionBar(bool isUpcoming);
  void UpdateIconProgressBar(bool isUpcoming);

  Object paper;
  Object seat;  // the empty place that shows until the event begins
  engine::Ref<engine::Image> backgroundImage;
  engine::Ref<engine::Image> headerImage;
  engine::Ref<engine::Image> footerImage;
  engine::Ref<engine::Image> previewImage;
  engine::Ref<ZORButton> previewImageButton;
  Object previewLock;
  Object notificationBadge;
  engine::Ref<engine::Label> notificationText;
  engine::Ref<engine::Label> eventTitleText;
  engine::Ref<engine::Label> eventTimerText;
  engine::Color inkOnPaper;
  engine::Color inkOnSeat;
  engine::Ref<engine::Slider> progressionSlider;
  engine::Ref<engine::Graphic> progressionFill;
  engine::Ref<engine::Label> progressionText;
  engine::Ref<engine::Transform> iconProgressBarContainer;
  engine::Ref<ZAVTMPButton> playButton;
  engine::Ref<ZAVTMPButton> firstPlayButton;
  Object eventCompletedImage;
  Object eventComingSoonImage;

  Event currentEventInstance;
  bool isFirstPlayable = false;
};

}  // namespace ZOR
