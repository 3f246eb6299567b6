#include "winning/kinds/ZORWinningAnimationRigged3DModelController.h"

#include <algorithm>
#include <cmath>

#include "app/ZORGameManagerBase.h"
#include "cards/ZORDeck.h"
#include "cards/atlas/ZORCardLoader.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/core/Numbers.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Transform.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORScaleTweener.h"

namespace ZOR {
namespace {

constexpr size_t CARD_BACK_FACE_ID = 0;
constexpr size_t FIRST_FACE_OF_DECK = 10;
constexpr int32_t STEPS = 20;  // the model's texture coordinates are multiples of 1/20
constexpr int32_t MAX_CODE = 1024;

engine::Ref<ZORCardLoader> CardLoader() {
  return ZORGameLogic::instance()->deck()->GetCardLoader();
}

}  // namespace

ENGINE_COMPONENT(ZORWinningAnimationRigged3DModelController)

void ZORWinningAnimationRigged3DModelController::OnWake() {
  if (animationCamera) originalFocalLength = animationCamera->focalLength();
}

// --- Its cards ---

void ZORWinningAnimationRigged3DModelController::InitializeCardModel() {
  modifiedMesh = meshRenderer->sharedMesh()->Copy();
  meshRenderer->sharedMesh(modifiedMesh);
  size_t numFaces = 1;
  processedUVInfo.clear();
  for (const glm::vec2 uv : modifiedMesh->uv()) {
    const int32_t code = std::abs(engine::RoundToInt(uv.x * STEPS) + STEPS * engine::RoundToInt(uv.y * STEPS));
    const auto place = static_cast<size_t>(std::min(code, MAX_CODE));
    processedUVInfo.push_back({{place % 2, place % 4 < 2 ? 1.0f : 0.0f}, place / 4});
    numFaces = std::max(numFaces, place / 4 + 1);
  }
  ChooseCards(numFaces);
  CardLoader()->onCardAtlasChanged.Subscribe({this, &ZORWinningAnimationRigged3DModelController::ApplyAtlasToMesh});
  ApplyAtlasToMesh();
}

void ZORWinningAnimationRigged3DModelController::ChooseCards(size_t numFaces) {
  cardFaceArray.clear();
  for (size_t face = 0; face < numFaces; ++face) {
    std::pair card(ZORUtil::GetRandomCardSuit(), ZORUtil::GetRandomCardRank());
    if (face > CARD_BACK_FACE_ID && face <= customCards.size()) {
      const CustomCard& chosen = customCards[face - 1];
      if (chosen.suit != ZORCardSuit::None) card.first = chosen.suit;
      if (chosen.rank != ZORCardRank::None) card.second = chosen.rank;
    }
    const size_t place = face - FIRST_FACE_OF_DECK;
    if (!randomizeNormalCards && face >= FIRST_FACE_OF_DECK && place < ZORDeck::NUM_CARDS_IN_STANDARD_DECK) {
      card = {static_cast<ZORCardSuit>(place / 13 + 1), static_cast<ZORCardRank>(place % 13 + 1)};
    }
    cardFaceArray.push_back(card);
  }
}

// A model shows the player's own cards, which share one texture. When there is no picture of the back, an Ace replaces
// it.
void ZORWinningAnimationRigged3DModelController::ApplyAtlasToMesh() {
  const auto app = ZORGameManagerBase::instance();
  ZORCardImage back = app->GetCardBackAtlasImageData();
  if (!back.atlasTexture) back = app->GetCardFrontAtlasImageData(ZORCardSuit::Spades, ZORCardRank::Ace);
  meshRenderer->material()->mainTexture(back.atlasTexture);
  std::vector<engine::Rect> faces{back.uvCoords};
  for (size_t face = 1; face < cardFaceArray.size(); ++face) {
    faces.push_back(app->GetCardFrontAtlasImageData(cardFaceArray[face].first, cardFaceArray[face].second).uvCoords);
  }
  std::vector<glm::vec2>& uv = modifiedMesh->uv();
  for (size_t i = 0; i < uv.size(); ++i) {
    const engine::Rect& face = faces[processedUVInfo[i].face];
    uv[i] = face.min() + processedUVInfo[i].place * face.size();
  }
}

void ZORWinningAnimationRigged3DModelController::OnDestroyed() {
  if (modifiedMesh) {
    CardLoader()->onCardAtlasChanged.Unsubscribe({this, &ZORWinningAnimationRigged3DModelController::ApplyAtlasToMesh});
  }
  if (outroMoveTweener) outroMoveTweener->Remove(false, false);
}

// --- Its place ---

void ZORWinningAnimationRigged3DModelController::RotateAroundY(float argYRotation) {
  parentTransform->localRotation(parentTransform->localRotation() * engine::FromEuler({0.0f, argYRotation, 0.0f}));
}

// Turns the offset by the parent's rotation. The parent's scale isn't used, since the parent has no height when the
// animation begins.
void ZORWinningAnimationRigged3DModelController::MoveModel(glm::vec3 offset) {
  const glm::vec3 way = glm::conjugate(parentTransform->localRotation()) * offset;
  rigged3DModelTransform->localPosition(rigged3DModelTransform->localPosition() + way);
}

void ZORWinningAnimationRigged3DModelController::PositionAndScaleToFitRects(const engine::Rect& argScreenRect,
                                                                            const engine::Rect& argPlayfieldRect) {
  if (!animationCamera) return;
  animationCamera->lensShift((argScreenRect.center() - argPlayfieldRect.center()) / (argScreenRect.size() / 2.0f));
  const glm::vec2 part = argPlayfieldRect.size() / argScreenRect.size();
  animationCamera->focalLength(originalFocalLength * (argScreenRect.width < argScreenRect.height ? part.x : part.y));
}

// --- Its course ---

void ZORWinningAnimationRigged3DModelController::PlayAnimation(engine::Ref<engine::AnimationClip> argAnimationClip,
                                                               float argAnimationDuration,
                                                               engine::Callback<> argOutroFinishedCallback) {
  animationComponent->AddClip(argAnimationClip, "clip");
  animationComponent->Play("clip");
  ZORScaleTweener::GetPooledTween({1.0f, 0.0f, 1.0f}, glm::vec3(1.0f), parentTransform, false,
                                  {.duration = introTime, .easing = ZORTweenerBaseTweenEasing::QuadOut})
      ->Start();
  PlayOutro(argAnimationDuration - outroTime, std::move(argOutroFinishedCallback));
}

void ZORWinningAnimationRigged3DModelController::PlayOutro(float argOutroDelay,
                                                           engine::Callback<> argOutroFinishedCallback) {
  if (outroBegan) return;
  if (outroMoveTweener) outroMoveTweener->Remove(false, false);
  outroMoveTweener = ZORPositionTweener::GetPooledTween(
      glm::vec3(0.0f), {outroSlideDistance, 0.0f, 0.0f}, parentTransform, true,
      {.duration = outroTime,
       .delay = argOutroDelay,
       .easing = ZORTweenerBaseTweenEasing::QuadIn,
       .onComplete = {this, [callback = std::move(argOutroFinishedCallback)] { callback(); }}});
  outroMoveTweener->onTweenBegan += {this, [this] { outroBegan = true; }};
  outroMoveTweener->Start();
}

void ZORWinningAnimationRigged3DModelController::SlideFurther(float factor) {
  outroSlideDistance *= factor;
  if (outroMoveTweener) outroMoveTweener->to({outroSlideDistance, 0.0f, 0.0f});
}

void ZORWinningAnimationRigged3DModelController::CustomCard::Fields(engine::FieldVisitor& fields) {
  fields("suit", suit);
  fields("rank", rank);
}

void ZORWinningAnimationRigged3DModelController::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("parentTransform", parentTransform);
  fields.Needs("rigged3DModelTransform", rigged3DModelTransform);
  fields("animationCamera", animationCamera);
  fields("outroSlideDistance", outroSlideDistance);
  fields.Needs("meshRenderer", meshRenderer);
  fields.Needs("animationComponent", animationComponent);
  fields("introTime", introTime);
  fields("outroTime", outroTime);
  fields("randomizeNormalCards", randomizeNormalCards);
  fields("customCards", customCards);
}

}  // namespace ZOR
