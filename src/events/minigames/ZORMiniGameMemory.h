#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "cards/ZORCardValues.h"
#include "engine/core/Geometry.h"
#include "events/minigames/ZORMiniGameBase.h"
#include "tween/ZORRunningTweens.h"

namespace engine {
class Material;
class Sprite;
}  // namespace engine

namespace ZOR {

class ZORAudioRequest;
class ZORCard;
class ZORMiniGameMemoryData;
class ZORMiniGameMemoryReferences;
class ZORMiniGameMemoryUIController;

// The memory game: twelve pairs lie face down around an empty cell, and the player turns two cards at a time. This
// class has the rules and moves the cards. The owner of the game decides what a pair is worth.
class ZORMiniGameMemory : public ZORMiniGameBase {
 public:
  struct CardData {
    ZORCardRank rank = ZORCardRank::None;
    ZORCardSuit suit = ZORCardSuit::None;
    bool isFacingFront = false;  // true once the player has found the card's pair
  };

  static constexpr int32_t GRID_SIZE = 5;
  static constexpr int32_t NUM_CARDS = 24;
  static constexpr int32_t MAX_POINTS_PER_MINI_GAME = NUM_CARDS / 2;
  static constexpr const char* CARD_LIST_DATA_STRING_KEY = "CardListDataStringKey";
  static constexpr const char* IS_FACING_FRONT_DATA_STRING_KEY = "IsFacingFrontDataStringKey";

  explicit ZORMiniGameMemory(engine::Ref<ZORMiniGameMemoryData> gameData) : gameData(gameData) {}

  engine::Callback<engine::Ref<ZORCard>, engine::Ref<ZORCard>> onMatchMadeCallback;
  engine::Callback<> closeButtonCallback;
  engine::Callback<> closeButtonLongPressCallback;  // only for templates whose close button can be held
  engine::Callback<> onShownCallback;               // the game's screen has slid in
  // Called when the game is deactivated and its screen is gone.
  engine::Callback<> onDismissedCallback;

  // Adds to the points on the screen, which begin at 0 when the game is opened.
  void IncrementMemoryPointsPending(int32_t amount);
  int32_t GetNumberOfCardsMatched() const;  // the number of pairs that the player has found
  bool AreAllMatchesMade() const;
  const std::vector<CardData>& cardDataList() const { return _cardDataList; }
  const std::vector<engine::Ref<ZORCard>>& cards() const { return _cards; }  // in the order of the cells
  void ClearGameInProgress() { _cardDataList.clear(); }

  // Slides the game's screen out. Deactivate follows at the end.
  void Dismiss();
  engine::Ref<ZORMiniGameMemoryUIController> controller() const { return _controller; }
  engine::Ref<engine::Camera> GetMainCamera() const override;

  void Activate(engine::Callback<> argOnGameComplete) override;
  void Deactivate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  bool HasGameInProgress() const override { return !_cardDataList.empty(); }
  std::string GetMiniGameTypeName() const override { return "Memory"; }
  engine::Ref<ZAVIPresentableUIView> GetScreen() const override;
  int32_t GetMaxPointsPerMiniGame() const override { return MAX_POINTS_PER_MINI_GAME; }
  const ZORAudioHook* GetBrainPointAnimationEndedSound() override;
  void OnTouchStarted(glm::vec3 touchWorldCoord) override;
  void HandleScreenSizeChanged() override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  // Null if points have no picture.
  virtual std::shared_ptr<engine::Sprite> GetMemoryPointBrainImageSprite() const = 0;
  // The share of the available room that the cards fill.
  virtual float GetMaxGameRectSizeRatio() const = 0;
  ZOREventParameters GetMiniGameEndGameRelatedAnalytics(ZOREventParameters argParameters) const override;

 private:
  static constexpr float DEAL_ANIMATION_MOVE_DURATION = 0.25f;
  static constexpr float DEAL_ANIMATION_MOVE_DELAY_OFFSET = 0.065f;
  static constexpr float TIME_TO_WAIT_AFTER_GAME_WON = 2.25f;
  static constexpr float WINNING_ANIMATION_DURATION = 0.5f;
  static constexpr float WINNING_ANIMATION_DELAY = 1.75f;

  using Card = engine::Ref<ZORCard>;

  void ShuffleNewCards();
  void CreateCards();
  void UpdateCardImages();
  void LayOutCards();
  void OnScreenMoved();
  void DealCards();
  void FinishDealing();

  Card GetCardAt(glm::vec3 touchWorldCoord) const;
  bool LiesInPlace(const Card& card) const;
  void OnCardTouched(const Card& card);
  void PlayTurnSounds(ZORCardRank rank, bool isMatch) const;
  void OnMatchMade(const Card& first, const Card& second);
  void CheckForGameWon();
  void FinishWonGame();

  const engine::Ref<ZORMiniGameMemoryData> gameData;
  std::vector<CardData> _cardDataList;

  // Set only while the game is open.
  engine::Ref<ZORMiniGameMemoryUIController> _controller;
  engine::Ref<ZORMiniGameMemoryReferences> references;
  std::vector<Card> _cards;
  std::shared_ptr<engine::Material> cardMaterial;  // a copy of the table's material, with another tint for found pairs
  std::array<glm::vec3, NUM_CARDS> places{};
  Card firstCardChosen;
  bool shouldPerformDealAnimation = false;
  bool isWon = false;  // true while the won cards are being celebrated
  ZORRunningTweens dealing;
  ZORRunningTweens running;
  std::shared_ptr<ZORAudioRequest> dealSound;
  size_t nextAudioClipIndexForMatchedCards = 0;
  int32_t numMemoryPointsPending = 0;
};

}  // namespace ZOR
