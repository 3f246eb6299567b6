#pragma once

#include <glm/vec2.hpp>
#include <string>

#include "engine/core/EnumNames.h"
#include "winning/kinds/ZORWinningAnimationCascade.h"

namespace engine {
class Camera;
class Shader;
}  // namespace engine

namespace ZOR {

enum class ZORWinningAnimationModel3DBeginType : int32_t { DEAL = 0, BUILDUP = 1, POPINTOEXISTENCE = 2, FLYIN = 3 };
constexpr auto NamesOf(ZORWinningAnimationModel3DBeginType) {
  using enum ZORWinningAnimationModel3DBeginType;
  return engine::Names<ZORWinningAnimationModel3DBeginType>(
      {{"DEAL", DEAL}, {"BUILDUP", BUILDUP}, {"POPINTOEXISTENCE", POPINTOEXISTENCE}, {"FLYIN", FLYIN}});
}

enum class ZORWinningAnimationModel3DPerformanceType : int32_t { WAVE = 0, SPIN = 1, FASTSPIN = 2, FASTSPINBOUNCE = 3 };
constexpr auto NamesOf(ZORWinningAnimationModel3DPerformanceType) {
  using enum ZORWinningAnimationModel3DPerformanceType;
  return engine::Names<ZORWinningAnimationModel3DPerformanceType>(
      {{"WAVE", WAVE}, {"SPIN", SPIN}, {"FASTSPIN", FASTSPIN}, {"FASTSPINBOUNCE", FASTSPINBOUNCE}});
}

enum class ZORWinningAnimationModel3DEndType : int32_t {
  VERTICALSPLIT = 0,
  FLYINALLDIRECTIONS = 1,
  POPOUTOFEXISTENCE = 2,
  FADEOUT = 3
};
constexpr auto NamesOf(ZORWinningAnimationModel3DEndType) {
  using enum ZORWinningAnimationModel3DEndType;
  return engine::Names<ZORWinningAnimationModel3DEndType>({{"VERTICALSPLIT", VERTICALSPLIT},
                                                           {"FLYINALLDIRECTIONS", FLYINALLDIRECTIONS},
                                                           {"POPOUTOFEXISTENCE", POPOUTOFEXISTENCE},
                                                           {"FADEOUT", FADEOUT}});
}

// What a three-dimensional animation needs: a template with cameras, the layer that these cameras draw, and an optional
// shader for the cards.
struct ZORWinningAnimationStage {
  engine::Ref<engine::SceneObject> cameraTemplate;
  std::string cardLayerName;
  std::shared_ptr<engine::Shader> cardShader;
};

// A three-dimensional sculpture of cards, which turns about its axis. For each win, the beginning, the performance and
// the end are chosen at random. `modelText` describes the sculpture; derived classes that build the sculpture
// themselves leave it empty.
class ZORWinningAnimationModel3D : public ZORWinningAnimationCascade {
 public:
  using BeginType = ZORWinningAnimationModel3DBeginType;
  using PerformanceType = ZORWinningAnimationModel3DPerformanceType;
  using EndType = ZORWinningAnimationModel3DEndType;

  using Stage = ZORWinningAnimationStage;

  static constexpr float MODEL_3D_CARD_HEIGHT = 64.0f;

  ZORWinningAnimationModel3D(engine::Ref<ZORDeck> argDeck, const Rects& rects, std::string modelText,
                             const Stage& argStage);

  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;
  void StartSequence(engine::Callback<> argOnComplete) override;
  void DoUpdate(ZORTimeVals timeVals) override;

  BeginType beginType;
  PerformanceType performanceType;
  EndType endType;

 protected:
  void ResetSpinSpeeds(float speed) { currentSpinSpeed = beginSpinSpeed = performanceSpinSpeed = speed; }

  void PositionCardsForBeginning() override;
  void BeginAnimation() override;
  void DoPerformanceAnimation() override;
  void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) override;
  Tween MoveCardToEndPosition(Destination& cardDestination) override;
  void Cleanup(bool performCallback) override;
  // Null if the animation has no camera of its own.
  engine::Ref<engine::Camera> GetCamera() const;

  float currentSpinSpeed = 0.0f;  // degrees a second
  float beginSpinSpeed = 0.0f;
  float performanceSpinSpeed = 0.0f;
  float cameraDistance = 0.0f;
  // The tilt of the sculpture's axis, in degrees.
  glm::vec3 tilt{0.0f};

 private:
  using Axis = float glm::vec3::*;

  // Turns the sculpture as far as it turns in one frame.
  void ApplySpinSpeed(ZORTimeVals timeVals);
  void SetUpCameras();
  void SetCardShader(const std::shared_ptr<engine::Shader>& shader);
  void BuildUp();
  void PopIntoExistence();
  void FlyIn();
  void Wave();
  void Bounce();
  // Returns the card's place along an axis: 0 for the lowest card of the sculpture, 1 for the highest.
  float PartAlong(Axis axis, const Destination& destination) const;

  const std::string text;
  const Stage stage;
  std::shared_ptr<engine::Shader> originalCardShader;
  engine::Ref<engine::SceneObject> cameraRootObject;
  glm::vec3 lowest{0.0f}, highest{0.0f};  // lowest and highest coordinates of all cards
};

}  // namespace ZOR
