#include "cards/atlas/ZORCardLoader.h"

#include "cards/atlas/ZORCardAtlasCheck.h"
#include "cards/atlas/ZORCardAtlasLoaderLogic.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "engine/render/Material.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCardLoader)

ZORCardLoader::ZORCardLoader() = default;
ZORCardLoader::~ZORCardLoader() = default;

void ZORCardLoader::Init(glm::vec2 argPortraitCardSize, glm::vec2 argLandscapeCardSize) {
  SetTargetPixelSize(argPortraitCardSize, argLandscapeCardSize);
  loaderLogic = std::make_unique<ZORCardAtlasLoaderLogic>(cardDefaultMaterial, colliderScaleFactor);
  loaderLogic->onCardAtlasChanged += {this, [this] { onCardAtlasChanged.Trigger(); }};
}

void ZORCardLoader::SetTargetPixelSize(glm::vec2 argPortraitCardSize, glm::vec2 argLandscapeCardSize) {
  ZORCardAtlasLoaderLogic::SetCardTagetPixelSize(argPortraitCardSize, argLandscapeCardSize);
}

void ZORCardLoader::LoadForLayout(ZORLayoutOrientations argOrientation, const ZORCardArt& art,
                                  OnConfigured argOnConfigured) {
  loaderLogic->LoadForLayout(argOrientation, art, std::move(argOnConfigured));
}

void ZORCardLoader::Configure(const ZORCardArt& art, OnConfigured argOnConfigured) {
  loaderLogic->Configure(art, std::move(argOnConfigured));
}

void ZORCardLoader::CreateCard(ZORCard& argCardToCreate) {
  loaderLogic->CreateCard(argCardToCreate);
}

void ZORCardLoader::SetCardImage(ZORCard& argCard, ZORCardSide argCardSide, const ZORCardDefinition& argCardDefinition,
                                 float argWidthHeightRatio, float argHeight) {
  loaderLogic->SetCardImage(argCard, argCardSide, argCardDefinition, argWidthHeightRatio, argHeight);
}

void ZORCardLoader::SetCardImageWithResourceName(ZORCard& argCard, ZORCardSide argCardSide,
                                                 const ZORCardDefinition& argCardDefinition, float argWidthHeightRatio,
                                                 float argHeight) {
  loaderLogic->SetCardImageWithResourceName(argCard, argCardSide, argCardDefinition, argWidthHeightRatio, argHeight);
}

void ZORCardLoader::UpdateShadowMesh(const ZORCardShadowDefinition& argShadowDefinition, float argWidthHeightRatio,
                                     float argHeight) {
  loaderLogic->UpdateSharedCardShadowMesh(argShadowDefinition, argWidthHeightRatio, argHeight);
}

ZORCardImage ZORCardLoader::GetRawFrontImage(ZORCardSuit argCardSuit, ZORCardRank argCardRank,
                                             const ZORCardFaceDefinition& argCurFace) const {
  return loaderLogic->GetRawCardData(
      ZORCardLoaderLogic::FormatCardFaceName(argCardSuit, argCardRank, argCurFace.resourceName));
}

ZORCardImage ZORCardLoader::GetRawBackImage(const ZORCardBackDefinition& argCurBack) const {
  return loaderLogic->GetRawCardData(argCurBack.resourceName);
}

void ZORCardLoader::optInInvisibleCardDetection(bool optIn) {
  ZORCardAtlasCheck::OptIn(optIn);
}

bool ZORCardLoader::CheckIfShouldRetryGeneratingAtlasToFixInvalidTexture() {
  return ZORCardAtlasCheck::ShouldRetry();
}

void ZORCardLoader::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("cardDefaultMaterial", cardDefaultMaterial);
  fields("colliderScaleFactor", colliderScaleFactor);
}

}  // namespace ZOR
