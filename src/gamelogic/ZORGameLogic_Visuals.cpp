#include "app/ZORGameManagerBase.h"
#include "cards/ZORCard.h"
#include "cards/ZORCustomizationOptions.h"
#include "cards/atlas/ZORCardLoader.h"
#include "cards/playfield/ZORPlayfield.h"
#include "engine/assets/Assets.h"
#include "engine/core/Random.h"
#include "engine/render/Material.h"
#include "engine/ui/Palette.h"
#include "foundation/TransformExtensions.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORHintManager.h"
#include "gamelogic/input/ZORTouchCardGroup.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

constexpr const char* DARK_PAPER = "widgets/DarkPaper";
constexpr const char* LIGHT_PAPER = "widgets/LightPaper";
constexpr float TOUCH_CARD_Z = 3.0f;
constexpr float CARDS_Z_ORDER_OFFSET = 0.1f;
constexpr float BACKGROUND_TRANSITION_DURATION = 2.0f;

}  // namespace

bool ZORGameLogic::darkModeAvailable() const {
  return playCustomizationOptions && playCustomizationOptions->IsDarkModeAvailable();
}

ZORCardArt ZORGameLogic::GetCardArt() const {
  return {_looks.cardFace, GetCurrentCardBackForPlayfield(), _currentCardShadow};
}

void ZORGameLogic::LoadForLayout(engine::Callback<bool> argOnConfigured) {
  ZORGameManagerBase::instance()->cardLoader->LoadForLayout(ZAVUIManagerBase::currentLayout().orientation, GetCardArt(),
                                                            std::move(argOnConfigured));
}

void ZORGameLogic::ConfigureCardLoader() {
  ZORGameManagerBase::instance()->cardLoader->Configure(GetCardArt());
}

void ZORGameLogic::HandleCardAtlasChanged() {
  const auto playfield = playfieldBase();
  if (const auto hints = hintManagerBase()) {
    hints->UpdateHintCardVisuals(*ZORGameManagerBase::instance()->cardLoader, *_looks.cardFace, *_looks.cardBack,
                                 playfield->GetCardWidthHeightRatio());
  }
  RebuildDeckVisuals();
}

void ZORGameLogic::RebuildDeckVisuals() {
  // Dialogs have the same light or dark paper as the cards.
  engine::Palette::Use(engine::Assets::Load<engine::Palette>(_looks.cardFace->isDark ? DARK_PAPER : LIGHT_PAPER));
  engine::Material::Globals().SetFloat("_Dusk", _looks.cardFace->isDark ? 1.0f : 0.0f);
  engine::Material::Globals().SetFloat("_LockedFaceInk", _looks.cardFace->lockedInk);
  playfieldBase()->RebuildDeckVisuals(*_looks.cardFace, *GetCurrentCardBackForPlayfield(), *_currentCardShadow);
}

void ZORGameLogic::ChangeCardVisuals(engine::Ref<ZORCardFaceDefinition> argNewFace,
                                     engine::Ref<ZORCardBackDefinition> argNewBack, bool forceReload) {
  const bool hasChanged = argNewFace != _looks.cardFace || argNewBack != _looks.cardBack;
  _looks.cardFace = argNewFace;
  _looks.cardBack = argNewBack;
  if (hasChanged || forceReload) ConfigureCardLoader();
}

void ZORGameLogic::ChangeCardShadow(engine::Ref<ZORCardShadowDefinition> newShadow) {
  if (newShadow == _currentCardShadow) return;
  _currentCardShadow = newShadow;
  ConfigureCardLoader();
  RebuildDeckVisuals();
}

void ZORGameLogic::ChangeBackground(engine::Ref<ZORBackgroundDefinition> newBackground) {
  _looks.background = newBackground;
  ApplyGivenBackgroundToPlayfield(newBackground);
}

void ZORGameLogic::ApplyGivenBackgroundToPlayfield(engine::Ref<ZORBackgroundDefinition> newBackground) {
  playfieldBase()->ChangeBackground(newBackground);
}

void ZORGameLogic::TransitionBackground(engine::Ref<ZORBackgroundDefinition> newBackground) {
  const auto old = _looks.background;
  if (!old) {
    ChangeBackground(newBackground);
    return;
  }
  _looks.background = newBackground;
  playfieldBase()->TransitionBackground(*old, newBackground, BACKGROUND_TRANSITION_DURATION);
}

// Leaves out the last background, which is the player's own picture.
void ZORGameLogic::ChangeToRandomBackground() {
  const auto& backgrounds = playCustomizationOptions->GetCustomizationBackgrounds();
  const auto numChoices = static_cast<int32_t>(backgrounds.size()) - 1;
  if (numChoices > 0) ChangeBackground(backgrounds[engine::Random::General().Next(0, numChoices)]);
}

void ZORGameLogic::ChangeCardSpotBackground(engine::Ref<ZORCardStackBackgroundDefinition> newCardSpot) {
  _currentCardSpot = newCardSpot;
  playfieldBase()->ChangeCardSpotBackground(newCardSpot);
}

void ZORGameLogic::ReportAnalyticsForVisuals() const {
  ZOREventParameters parameters;
  const auto add = [&parameters](const std::string& what, const ZORResourceDefinition& look) {
    parameters[what + "Id"] = std::to_string(look.UniqueId());
    parameters[what + "Name"] = look.name;
  };
  add("Background", *_looks.background);
  add("CardBack", *_looks.cardBack);
  add("CardFront", *_looks.cardFace);
  add("CardSpot", *_currentCardSpot);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD,
                                ZAVUIManagerBase::isTablet() ? ZORAnalyticsKeys::COMMITTED_SURFACE_TABLET
                                                             : ZORAnalyticsKeys::COMMITTED_SURFACE_PHONE,
                                parameters);
}

void ZORGameLogic::BringCardGroupToFront(const ZORTouchCardGroup& cardGroup) {
  float place = 0.0f;
  for (const auto& card : cardGroup.cards) {
    TransformExtensions::SetLocalPositionZ(*card->transform(), TOUCH_CARD_Z - place * CARDS_Z_ORDER_OFFSET);
    place += 1.0f;
  }
}

}  // namespace ZOR
