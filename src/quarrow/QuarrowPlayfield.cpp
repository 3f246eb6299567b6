#include "quarrow/QuarrowPlayfield.h"

#include "cards/ZORCard.h"
#include "cards/ZORCardStackBackground.h"
#include "cards/ZORDealBase.h"
#include "cards/ZORDeck.h"
#include "cards/effects/ZORSuitParticleSystem.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowPlayfieldParameters.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

namespace {

// A gap can show which card fits there. This many materials for such pictures are created at the start, since more are
// rarely visible at the same time.
constexpr int32_t MAX_GAP_ARROW_MATERIALS = 9;
// Card spots are a little smaller than cards.
constexpr float kSpotSize = 0.98f;
// The order of the pictures in a design of card spots: the spot itself, the sign for a gap that no card fits, and the
// signs for gaps that an Ace fits, a Two fits, and so on.
constexpr size_t kSpot = 0;
constexpr size_t kNothingFits = 1;
constexpr size_t kBeforeAce = 1;

bool AreGapGuidesShown() {
  return QuarrowGameManager::AsGM()->gameSettings().showGapGuides;
}

}  // namespace

ENGINE_COMPONENT(QuarrowPlayfield)

QuarrowPlayfield::QuarrowPlayfield() = default;
QuarrowPlayfield::~QuarrowPlayfield() = default;

void QuarrowPlayfield::Fields(engine::FieldVisitor& fields) {
  ZORLayoutPlayfield::Fields(fields);
  fields.Needs("phonePortraitPlayfieldParameters", phonePortraitPlayfieldParameters);
  fields.Needs("phoneLandscapePlayfieldParameters", phoneLandscapePlayfieldParameters);
  fields.Needs("tabletPortraitPlayfieldParameters", tabletPortraitPlayfieldParameters);
  fields.Needs("tabletLandscapePlayfieldParameters", tabletLandscapePlayfieldParameters);
  fields("spadesParticleSystem", spadesParticleSystem);
  fields("heartsParticleSystem", heartsParticleSystem);
  fields("clubsParticleSystem", clubsParticleSystem);
  fields("greenClubsParticleSystem", greenClubsParticleSystem);
  fields("diamondsParticleSystem", diamondsParticleSystem);
  fields("blueDiamondsParticleSystem", blueDiamondsParticleSystem);
  fields.Needs("cardSpotMaterial", cardSpotMaterial);
}

void QuarrowPlayfield::DoFirstUpdate() {
  ZORLayoutPlayfield::DoFirstUpdate();
  const bool isTablet = ZAVUIManagerBase::isTablet();
  portraitPositioner = std::make_unique<QuarrowPlayfieldPositioner>(
      *this, isTablet ? *tabletPortraitPlayfieldParameters : *phonePortraitPlayfieldParameters);
  landscapePositioner = std::make_unique<QuarrowPlayfieldPositioner>(
      *this, isTablet ? *tabletLandscapePlayfieldParameters : *phoneLandscapePlayfieldParameters);

  // Uses copies of the material, because the game changes their pictures.
  cardSpotMaterial = engine::Material::CopyOf(cardSpotMaterial);
  gapImageAceMaterial = cardSpotMaterial->Copy();
  for (int32_t i = 0; i < MAX_GAP_ARROW_MATERIALS; ++i) ReturnMaterialForGapImage(cardSpotMaterial->Copy());
}

void QuarrowPlayfield::DoUpdate(ZORTimeVals timeVals) {
  ZORLayoutPlayfield::DoUpdate(timeVals);
  for (const engine::Ref<ZORSuitParticleSystem>& sparks :
       {spadesParticleSystem, heartsParticleSystem, clubsParticleSystem, greenClubsParticleSystem,
        diamondsParticleSystem, blueDiamondsParticleSystem}) {
    sparks->DoUpdate(timeVals);
  }
}

QuarrowPlayfieldPositioner* QuarrowPlayfield::positioner() const {
  return GetPositionerForOrientation(ZAVUIManagerBase::isPortrait() ? ZORLayoutOrientations::Portrait
                                                                    : ZORLayoutOrientations::Landscape);
}

QuarrowPlayfieldPositioner* QuarrowPlayfield::GetPositionerForOrientation(ZORLayoutOrientations argOrientation) const {
  return (argOrientation == ZORLayoutOrientations::Portrait ? portraitPositioner : landscapePositioner).get();
}

float QuarrowPlayfield::GetCardWidthHeightRatio() const {
  return QuarrowPlayfieldPositioner::QUARROW_CARD_WIDTH_HEIGHT_RATIO;
}

// --- Cells and cards ---

void QuarrowPlayfield::CreateStacksBasedOnLayout(const ZORLayoutsReader::Layout*) {
  DestroyAllStacks();
  for (int32_t i = 0; i < QuarrowBoard::kCells; ++i) {
    const auto object = engine::SceneObject::Create(
        engine::Format("TableauStack({0},{1})", QuarrowBoard::Row(i), QuarrowBoard::Column(i)),
        tableausFolder()->transform());
    _tableaus.push_back(object->AddComponent<QuarrowTableauCardStack>());
    _tableaus.back()->Init(this);
    _tableaus.back()->stackIndex(i);
  }
  allStacks({_tableaus.begin(), _tableaus.end()});
  ChangeTableauCardSpotGraphic();
}

void QuarrowPlayfield::DestroyAllStacks() {
  ZORLayoutPlayfield::DestroyAllStacks();
  _tableaus.clear();
}

QuarrowBoard QuarrowPlayfield::GetBoard() const {
  QuarrowBoard board;
  for (size_t i = 0; i < _tableaus.size(); ++i) {
    if (const auto card = _tableaus[i]->GetTopCard()) board.cells[i] = QuarrowCard::Of(card->rank(), card->suit());
  }
  return board;
}

void QuarrowPlayfield::AddDealCardsToStacks(const ZORDealBase& deal) {
  for (const engine::Ref<QuarrowTableauCardStack>& cell : _tableaus) {
    const engine::Ref<ZORCard> card = deal.GetCard(cell->stackIndex());
    if (card && card->rank() <= ZORCardRank::Six) cell->AddAlways(card);  // higher ranks stand for gaps
  }
}

void QuarrowPlayfield::PositionAllCards() {
  for (const engine::Ref<ZORCard>& card : deck()->myCards()) {
    card->CancelAllAnimations();
    const engine::Ref<ZORCardStack> stack = card->myStack();
    card->SetVisibility(static_cast<bool>(stack));
    if (!stack) continue;
    card->transform()->localPosition(stack->GetPositionForCard(card));
    card->FlipToSide(ZORCard::Side::Front);
  }
}

// --- Card spots and gap guides ---

glm::vec2 QuarrowPlayfield::cardSpotBackgroundDimensions() const {
  return glm::vec2(GetCardWidthHeightRatio(), 1.0f) * kSpotSize;
}

void QuarrowPlayfield::ChangeCardSpotBackground(engine::Ref<ZORCardStackBackgroundDefinition> spotDefinition) {
  if (spotDefinition == currCardStackDefinition) return;
  currCardStackDefinition = spotDefinition;
  cardSpotAssets = spotDefinition->LoadAssets(spotDefinition->GetResourceFileNames());
  ChangeTableauCardSpotGraphic();
}

void QuarrowPlayfield::ChangeTableauCardSpotGraphic() {
  cardSpotMaterial->mainTexture(SpotTexture(kSpot));
  if (_tableaus.empty()) return;
  gapImageAceMaterial->mainTexture(GetGapImageArrowTexture(ZORCardRank::Ace));
  for (const engine::Ref<QuarrowTableauCardStack>& cell : _tableaus) {
    cell->SetBackground(cardSpotMaterial, cardSpotBackgroundDimensions(), ZORUtil::DEFAULT_UV_RECT);
    cell->HideGapImage(false);  // the gap's picture still has the old design
    SetFixedGapImage(*cell);
  }
  RefreshGapImages();
}

void QuarrowPlayfield::RefreshGapImages() {
  const bool areShown = AreGapGuidesShown() && ZORGameLogic::instance()->IsGameInProgress();
  for (const engine::Ref<QuarrowTableauCardStack>& cell : _tableaus) {
    if (cell->column() == 0) {
      SetFixedGapImage(*cell);
    } else if (areShown) {
      cell->UpdateGapImage(false);
    } else {
      cell->HideGapImage(false);
    }
  }
}

// Only an Ace fits into the first column, so its cells keep the sign for an Ace, even below a card. Other cells get a
// sign only when they are gaps.
void QuarrowPlayfield::SetFixedGapImage(QuarrowTableauCardStack& cell) {
  const bool isShown = cell.column() == 0 && AreGapGuidesShown();
  cell.SetGapImage(isShown ? gapImageAceMaterial : nullptr, cardSpotBackgroundDimensions(), ZORUtil::DEFAULT_UV_RECT);
}

std::shared_ptr<engine::Texture> QuarrowPlayfield::SpotTexture(size_t index) const {
  return index < cardSpotAssets.size() ? cardSpotAssets[index].asset() : nullptr;
}

std::shared_ptr<engine::Texture> QuarrowPlayfield::GetGapImageArrowTexture(ZORCardRank rank) const {
  auto texture = SpotTexture(kBeforeAce + static_cast<size_t>(rank));
  if (!texture) {
    engine::LogError("Unable to retrieve card spot gap arrow for " + std::string(engine::NameOf(rank)));
  }
  return texture;
}

std::shared_ptr<engine::Texture> QuarrowPlayfield::GetGapImageUnavailableTexture() const {
  auto texture = SpotTexture(kNothingFits);
  if (!texture) engine::LogError("Unable to retrieve card spot texture for unavailable gaps");
  return texture;
}

std::shared_ptr<engine::Material> QuarrowPlayfield::GetMaterialForGapImage() {
  if (availableGapImageMaterials.empty()) return cardSpotMaterial->Copy();
  auto material = std::move(availableGapImageMaterials.back());
  availableGapImageMaterials.pop_back();
  return material;
}

void QuarrowPlayfield::ReturnMaterialForGapImage(std::shared_ptr<engine::Material> material) {
  if (material) availableGapImageMaterials.push_back(std::move(material));
}

// --- Sparks ---

engine::Ref<ZORSuitParticleSystem> QuarrowPlayfield::GetParticleSystemForSuit(ZORCardSuit suit,
                                                                              bool useAlternativeColors) const {
  switch (suit) {
    case ZORCardSuit::Spades:
      return spadesParticleSystem;
    case ZORCardSuit::Diamonds:
      return useAlternativeColors ? blueDiamondsParticleSystem : diamondsParticleSystem;
    case ZORCardSuit::Clubs:
      return useAlternativeColors ? greenClubsParticleSystem : clubsParticleSystem;
    case ZORCardSuit::Hearts:
      return heartsParticleSystem;
    default:
      return nullptr;
  }
}

void QuarrowPlayfield::ClearSparks() {
  for (const auto& particles : {spadesParticleSystem, heartsParticleSystem, clubsParticleSystem,
                                greenClubsParticleSystem, diamondsParticleSystem, blueDiamondsParticleSystem}) {
    if (particles) particles->Clear();
  }
}

}  // namespace ZOR
