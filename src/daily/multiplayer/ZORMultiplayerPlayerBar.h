#pragma once

#include <memory>
#include <string>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class ParticleSystem;
class RawImage;
class Texture;
}  // namespace engine

namespace ZOR {

class ZORGenericTweener;
class ZORHorizontalFill;

// One player's half of the bar: name, picture and score.
class ZORMultiplayerPlayerBar final : public engine::Component {
 public:
  void UpdateScore(int32_t argScore, float argFill, const engine::Color& argFillColor, bool argAnimate);
  void UpdateUsernameEditor(const std::string& name);
  // The texture contains the names of both players. If it is null, no name shows.
  void UpdateUserNameImage(std::shared_ptr<engine::Texture> texture, const engine::Rect& uvRect);
  void SetPlayerAvatar(std::shared_ptr<engine::Texture> avatar);
  void FireParticles();
  void StopParticles();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnDisable() override;

 private:
  engine::Ref<engine::Label> nameLabelEditor;
  engine::Ref<engine::RawImage> nameLabelTexture;
  engine::Ref<engine::Label> scoreLabel;  // may be missing
  engine::Ref<ZORHorizontalFill> fill;
  engine::Ref<engine::Image> fillImage;
  engine::Ref<engine::RawImage> playerAvatar;
  engine::Ref<engine::ParticleSystem> barParticles;
  std::shared_ptr<ZORGenericTweener> fillTweener;
  float targetFillAmount = -1.0f;
};

}  // namespace ZOR
