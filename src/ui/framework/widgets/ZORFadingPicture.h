#pragma once

#include "engine/scene/Component.h"

namespace engine {
class ClipPlayer;
class RawImage;
}  // namespace engine

namespace ZOR {

// A picture of the whole screen that lies over the new screen and fades out.
class ZORFadingPicture : public engine::Component {
 public:
  // Takes a picture of the screen and starts to fade it out. Call this right before the screen changes.
  static void Leave();
  // While the last screen, such as the hub, still fades over the new one, the new screen needs no animation of its own.
  static bool IsAnyFading();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnFrame() override;

 private:
  engine::Ref<engine::RawImage> image;
  engine::Ref<engine::ClipPlayer> fading;
};

}  // namespace ZOR
