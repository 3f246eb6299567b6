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
  // Whether the picture of the last screen still lies over the new one. Then the new screen needs no animation.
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
