#include "events/minigames/ZORMiniGameMemory.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <map>
#include <tuple>

#include "app/AreAnimationsReduced.h"
#include "app/ZORGameManagerBase.h"
#include "cards/ZORCard.h"
#include "cards/ZORDealBaseCardRankSuit.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "cards/atlas/ZORCardLoader.h"
#include "cards/playfield/ZORPlayfield.h"
#include "engine/core/Numbers.h"
#include "engine/render/Camera.h"
#include "engine/render/Collider.h"
#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "events/minigames/ZORMiniGameManager.h"
#include "events/minigames/ZORMiniGameMemoryData.h"
#include "events/minigames/ZORMiniGameMemoryReferences.h"
#include "events/minigames/ZORMiniGameMemoryUIController.h"
#include "foundation/ListExtensions.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORScaleTweener.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

constexpr int32_t PAIRS_OF_A_SUIT = 3;
constexpr int32_t MIDDLE_CELL = ZORMiniGameMemory::NUM_CARDS / 2;  // the cell without a card
constexpr float CARDS_Z_STEP = 0.1f;                               // later cards lie on top of earlier ones
constexpr float SHADE_SECONDS = 0.25f;
constexpr engine::Color LYING_PAPER{0.74f, 0.70f, 0.90f, 1.0f};  // the tint of found pairs
constexpr engine::Color FOUND{0.5f, 0.5f, 0.5f, 1.0f};
constexpr engine::Color HIDDEN{1.0f, 1.0f, 1.0f, 1.0f};

ZORCardLoader& CardLoader() {
  return *ZORGameManagerBase::instance()->cardLoader;
}

void PlayOfRank(const std::vector<ZORAudioHook>& sounds, ZORCardRank rank, float delay) {
  const auto index = static_cast<size_t>(rank) - 1;
  if (index < sounds.size()) sounds[index].Play(nullptr, delay);
}

// True if there are two of each card, and both show the same side.
bool IsWholeGame(const std::vector<ZORMiniGameMemory::CardData>& cards) {
  std::map<std::tuple<ZORCardRank, ZORCardSuit, bool>, int32_t> counts;
  for (const ZORMiniGameMemory::CardData& card : cards) {
    if (card.rank == ZORCardRank::None || card.suit == ZORCardSuit::None) return false;
    counts[{card.rank, card.suit, card.isFacingFront}]++;
  }
  return std::ssize(cards) == ZORMiniGameMemory::NUM_CARDS &&
         std::all_of(counts.begin(), counts.end(), [](const auto& card) { return card.second == 2; });
}

}  // namespace

// --- The cards ---

int32_t ZORMiniGameMemory::GetNumberOfCardsMatched() const {
  return static_cast<int32_t>(std::count_if(_cardDataList.begin(), _cardDataList.end(),
                                            [](const CardData& card) { return card.isFacingFront; })) /
         2;
}

bool ZORMiniGameMemory::AreAllMatchesMade() const {
  return std::all_of(_cardDataList.begin(), _cardDataList.end(),
                     [](const CardData& card) { return card.isFacingFront; });
}

// Each pair has a rank of its own, so that players can tell the pairs apart.
void ZORMiniGameMemory::ShuffleNewCards() {
  std::vector<ZORCardRank> ranks(ZORCard::allRanks.begin(), ZORCard::allRanks.end());
  _cardDataList.clear();
  for (const auto suit : {ZORCardSuit::Spades, ZORCardSuit::Diamonds, ZORCardSuit::Clubs, ZORCardSuit::Hearts}) {
    for (int32_t pair = 0; pair < PAIRS_OF_A_SUIT; pair++) {
      const auto rank = ranks.begin() + engine::Random::General().Next(0, static_cast<int32_t>(ranks.size()));
      _cardDataList.insert(_cardDataList.end(), 2, {.rank = *rank, .suit = suit});
      ranks.erase(rank);
    }
  }
  ListExtensions::Shuffle(_cardDataList);
}

void ZORMiniGameMemory::CreateCards() {
  const int layer = references->object()->layer();
  for (const CardData& data : _cardDataList) {
    const auto object = engine::SceneObject::Create(
        engine::Format("MiniGameCard_{0}_Of_{1}", engine::NameOf(data.rank), engine::NameOf(data.suit)),
        references->cardObjectsRoot);
    const Card card = object->AddComponent<ZORCard>();
    card->Init(data.rank, data.suit);
    CardLoader().CreateCard(*card);
    object->SetLayerOfTree(layer);
    card->FlipToSide(data.isFacingFront ? ZORCardSide::Front : ZORCardSide::Back, {.forceFlip = true});
    _cards.push_back(card);
  }
}

// The memory game takes its pictures from the table's texture, which has all cards.
void ZORMiniGameMemory::UpdateCardImages() {
  const ZORGameLogic& logic = *ZORGameLogic::instance();
  const float ratio = logic.playfieldBase()->GetCardWidthHeightRatio();
  for (const Card& card : _cards) {
    CardLoader().SetCardImage(*card, ZORCardSide::Front, *logic.currentCardFace(), ratio, 1.0f);
    CardLoader().SetCardImage(*card, ZORCardSide::Back, *logic.GetCurrentCardBackForPlayfield(), ratio, 1.0f);
    const auto& renderer = card->cardComponents().renderer;
    if (card == _cards.front()) {
      cardMaterial = renderer->sharedMaterial()->Copy();
      cardMaterial->SetColor("_LockedPaper", LYING_PAPER);
    }
    renderer->sharedMaterial(cardMaterial);
  }
}

void ZORMiniGameMemory::LayOutCards() {
  const engine::Rect room = _controller->GetBodyRect();
  const float ratio = ZORGameLogic::instance()->playfieldBase()->GetCardWidthHeightRatio();
  // The whole grid has the proportions of a card.
  const float height = std::min(room.height, room.width / ratio) * GetMaxGameRectSizeRatio();
  const glm::vec2 all(height * ratio, height);
  const float cardHeight = std::min(all.x * 0.95f / ratio, all.y * 0.9f) / GRID_SIZE;
  const glm::vec2 card(cardHeight * ratio, cardHeight);
  const glm::vec2 upperLeft = room.center() + glm::vec2(card.x - all.x, all.y - card.y) * 0.5f;
  const glm::vec2 step = (all - card) / static_cast<float>(GRID_SIZE - 1);
  for (int32_t i = 0; i < NUM_CARDS; i++) {
    const int32_t cell = i < MIDDLE_CELL ? i : i + 1;
    const glm::vec2 place =
        upperLeft + step * glm::vec2(cell % GRID_SIZE, -static_cast<float>(cell / GRID_SIZE));  // NOLINT
    places[i] = {place, -CARDS_Z_STEP * static_cast<float>(i)};
  }
  for (size_t i = 0; i < _cards.size(); i++) {
    _cards[i]->FlipToSide(_cards[i]->sideShown());  // ends a running flip, which would give the card its old size
    _cards[i]->UpdateNormalScale(cardHeight);
    _cards[i]->transform()->localPosition(places[i]);
  }
  _controller->SetPointsCellSize(card);
}

// --- Opening and leaving ---

engine::Ref<engine::Camera> ZORMiniGameMemory::GetMainCamera() const {
  return references ? references->miniGameCamera : nullptr;
}

engine::Ref<ZAVIPresentableUIView> ZORMiniGameMemory::GetScreen() const {
  return _controller;
}

void ZORMiniGameMemory::Activate(engine::Callback<> argOnGameComplete) {
  ZORMiniGameBase::Activate(std::move(argOnGameComplete));
  const auto ui = ZAVUIManagerBase::instance();
  references = engine::Instantiate(gameData->mainPrefab);
  references->miniGameCamera->orthographicSize(ui->uiCamera->orthographicSize());
  isWon = false;
  const bool wasWon = !_cardDataList.empty() && AreAllMatchesMade();
  if (wasWon) HandleMiniGameWon();  // the app was closed during the last celebration
  shouldPerformDealAnimation = _cardDataList.empty() || wasWon;
  if (shouldPerformDealAnimation) ShuffleNewCards();
  CreateCards();
  UpdateCardImages();
  for (size_t i = 0; i < _cards.size(); i++) {
    if (_cardDataList[i].isFacingFront) _cards[i]->SetVertexColor(FOUND);
    _cards[i]->object()->SetActive(!shouldPerformDealAnimation);
  }
  CardLoader().onCardAtlasChanged += {this, &ZORMiniGameMemory::UpdateCardImages};
  nextAudioClipIndexForMatchedCards = static_cast<size_t>(GetNumberOfCardsMatched());

  _controller = ui->InstantiateMultiLayoutUI(gameData->screen, ui->UIBackgroundCanvas->transform());
  _controller->SetMemoryPointBrainImageSprite(GetMemoryPointBrainImageSprite());
  numMemoryPointsPending = 0;
  _controller->onCloseButton = {this, [this] {
                                  gameData->backButton.Play();
                                  closeButtonCallback();
                                }};
  _controller->onCloseButtonLongPress = {this, [this] { closeButtonLongPressCallback(); }};
  _controller->onMoved = {this, &ZORMiniGameMemory::OnScreenMoved};
  _controller->onDismissed = {this, [this] {
                                if (const auto manager = Available<ZORMiniGameManager>()) manager->DeactivateGame(this);
                                onDismissedCallback();
                              }};
  ui->ShowView(_controller, {.onComplete = {this,
                                            [this] {
                                              onShownCallback();
                                              if (shouldPerformDealAnimation) DealCards();
                                            }},
                             .playDefaultSound = false});
}

void ZORMiniGameMemory::Dismiss() {
  FinishDealing();
  FinishWonGame();
  if (_controller) ZAVUIManagerBase::instance()->DismissView(_controller, {.playDefaultSound = false});
}

void ZORMiniGameMemory::Deactivate() {
  FinishDealing();
  FinishWonGame();
  running.Stop();
  CardLoader().onCardAtlasChanged -= {this, &ZORMiniGameMemory::UpdateCardImages};
  if (references) references->object()->Destroy();
  references = nullptr;
  _controller = nullptr;
  _cards.clear();
  firstCardChosen = nullptr;
  ZORMiniGameBase::Deactivate();
}

void ZORMiniGameMemory::DoUpdate(ZORTimeVals argTimeVals) {
  ZORMiniGameBase::DoUpdate(argTimeVals);
  for (const Card& card : _cards) card->DoUpdate(argTimeVals);
}

void ZORMiniGameMemory::OnScreenMoved() {
  if (!references || !_controller) return;
  references->cardObjectsRoot->localPosition({_controller->GetOffset(), 0.0f});
  if (_controller->GetOffset() == glm::vec2(0.0f) && !dealing.isRunning()) LayOutCards();
}

void ZORMiniGameMemory::HandleScreenSizeChanged() {
  if (!references || !_controller) return;
  FinishDealing();
  references->miniGameCamera->orthographicSize(ZAVUIManagerBase::instance()->uiCamera->orthographicSize());
  LayOutCards();
}

// --- Dealing ---

void ZORMiniGameMemory::DealCards() {
  shouldPerformDealAnimation = false;
  nextAudioClipIndexForMatchedCards = 0;
  miniGameFirstMove = false;
  HandleMiniGameDealt();
  dealSound = gameData->dealMemoryCards.Play();
  const float duration = AreAnimationsReduced() ? 0.0f : DEAL_ANIMATION_MOVE_DURATION;
  const float below = -references->miniGameCamera->orthographicSize() - _cards.front()->GetNormalScale().y;
  for (size_t i = 0; i < _cards.size(); i++) {
    const auto transform = _cards[i]->transform();
    const glm::vec3 start(0.0f, below, places[i].z);
    transform->localPosition(start);
    _cards[i]->object()->SetActive(true);
    dealing.Play(ZORPositionTweener::GetPooledTween(start, places[i], transform, false,
                                                    {.duration = duration,
                                                     .delay = DEAL_ANIMATION_MOVE_DELAY_OFFSET * static_cast<float>(i),
                                                     .easing = ZORTweenerBaseTweenEasing::QuadOut}));
  }
}

// Puts all cards in their places at once.
void ZORMiniGameMemory::FinishDealing() {
  if (!dealing.isRunning()) return;
  dealing.Finish();
  ZORAudioManager::instance()->StopRequest(dealSound, false);
}

// --- Playing ---

ZORMiniGameMemory::Card ZORMiniGameMemory::GetCardAt(glm::vec3 touchWorldCoord) const {
  const auto table = ZORGameManagerBase::instance()->gameCamera;
  std::vector<engine::RaycastHit> hits;
  engine::Collider::RaycastAll(
      references->miniGameCamera->ScreenPointToRay(glm::vec2(table->WorldToScreenPoint(touchWorldCoord))), hits,
      1u << references->object()->layer());
  return hits.empty() ? nullptr : hits.front().collider->GetComponent<ZORCard>();
}

void ZORMiniGameMemory::OnTouchStarted(glm::vec3 touchWorldCoord) {
  if (!references || isWon || shouldPerformDealAnimation) return;
  const Card card = GetCardAt(touchWorldCoord);
  if (card && card->sideShown() != ZORCardSide::Front && LiesInPlace(card)) OnCardTouched(card);
}

// The player can turn a card as soon as it lies in its place, while other cards are still being dealt.
bool ZORMiniGameMemory::LiesInPlace(const Card& card) const {
  const auto index = static_cast<size_t>(std::ranges::find(_cards, card) - _cards.begin());
  return index < _cards.size() && glm::distance(card->transform()->localPosition(), places[index]) < 1.0f;
}

void ZORMiniGameMemory::OnCardTouched(const Card& card) {
  if (!miniGameFirstMove) HandleMiniGameFirstMove();
  miniGameFirstMove = true;
  card->FlipToSide(ZORCardSide::Front, {.animate = true});
  const Card first = std::exchange(firstCardChosen, nullptr);
  const bool isMatch = first && first->Equals(card->rank(), card->suit());
  PlayTurnSounds(card->rank(), isMatch);
  if (!first) {
    firstCardChosen = card;
  } else if (isMatch) {
    OnMatchMade(first, card);
  } else {
    // The two cards are turned back after a moment. Until then the player can already turn the next card.
    running.After(gameData->incorrectMatchFlipOverDelay, {this, [this, first, card] {
                                                            first->FlipToSide(ZORCardSide::Back, {.animate = true});
                                                            card->FlipToSide(ZORCardSide::Back, {.animate = true});
                                                            ZORAudioManager::PlayRandom(gameData->cardFlipOverSounds);
                                                          }});
  }
}

void ZORMiniGameMemory::PlayTurnSounds(ZORCardRank rank, bool isMatch) const {
  ZORAudioManager::PlayRandom(gameData->cardFlipUpSounds);
  PlayOfRank(isMatch ? gameData->cardSoundsWithMatch : gameData->cardSoundsWithNoMatch, rank, gameData->cardSoundDelay);
}

void ZORMiniGameMemory::OnMatchMade(const Card& first, const Card& second) {
  for (CardData& data : _cardDataList) {
    if (first->Equals(data.rank, data.suit)) data.isFacingFront = true;
  }
  for (const Card& card : {first, second}) {
    card->StartHorizColorWipeAnimation(HIDDEN, FOUND, SHADE_SECONDS, ZORCard::FLIP_DURATION);
  }
  onMatchMadeCallback(first, second);
  CheckForGameWon();
}

void ZORMiniGameMemory::IncrementMemoryPointsPending(int32_t amount) {
  numMemoryPointsPending += amount;
  if (_controller) _controller->SetMiniGamePendingPoints(numMemoryPointsPending);
}

// Each pair plays the next note of a scale, so that a good game sounds like a tune.
const ZORAudioHook* ZORMiniGameMemory::GetBrainPointAnimationEndedSound() {
  const auto& sounds = gameData->celebrationPoints;
  const size_t index = nextAudioClipIndexForMatchedCards++;
  return index < sounds.size() ? &sounds[index] : nullptr;
}

// --- Winning ---

void ZORMiniGameMemory::CheckForGameWon() {
  if (!AreAllMatchesMade()) return;
  isWon = true;
  const float duration = AreAnimationsReduced() ? 0.0f : WINNING_ANIMATION_DURATION;
  for (const Card& card : _cards) {
    running.Play(ZORScaleTweener::GetPooledTween(
        card->GetNormalScale(), {0.0f, 0.0f, 1.0f}, card->transform(), false,
        {.duration = duration, .delay = WINNING_ANIMATION_DELAY, .easing = ZORTweenerBaseTweenEasing::BackIn}));
  }
  gameData->endingCelebration.Play(nullptr, WINNING_ANIMATION_DELAY);
  running.After(TIME_TO_WAIT_AFTER_GAME_WON, {this, &ZORMiniGameMemory::FinishWonGame});
}

// Also called when the player leaves during the celebration.
void ZORMiniGameMemory::FinishWonGame() {
  if (!std::exchange(isWon, false)) return;
  _cardDataList.clear();
  onGameCompleteCallback();
}

ZOREventParameters ZORMiniGameMemory::GetMiniGameEndGameRelatedAnalytics(ZOREventParameters argParameters) const {
  argParameters["parameter_deal_time"] = std::to_string(engine::TruncateToInt(miniGameplaySeconds()));
  return GetMiniGameBaseRelatedAnalytics(std::move(argParameters));
}

// --- Saving ---

void ZORMiniGameMemory::SaveMyData(ZAVIStorageWriter& writer) {
  ZORMiniGameBase::SaveMyData(writer);
  if (_cardDataList.empty()) return;
  std::vector<ZORDealBaseCardRankSuit> order;
  std::vector<bool> facing;
  for (const CardData& card : _cardDataList) {
    order.push_back({card.rank, card.suit});
    facing.push_back(card.isFacingFront);
  }
  writer.SetString(CARD_LIST_DATA_STRING_KEY, GetEncodedDealOrder(order));
  writer.SetString(IS_FACING_FRONT_DATA_STRING_KEY, ZORUtil::SerializeBoolArrayToString(facing));
}

// Drops a damaged game, so that a new one is dealt.
void ZORMiniGameMemory::LoadMyData(ZAVIStorageReader& reader) {
  ZORMiniGameBase::LoadMyData(reader);
  _cardDataList.clear();
  std::vector<ZORDealBaseCardRankSuit> order;
  LoadEncodedDealOrderIntoList(reader.GetString(CARD_LIST_DATA_STRING_KEY, ""), order);
  const std::vector<bool> facing =
      ZORUtil::DeserializeStringToBoolArray(reader.GetString(IS_FACING_FRONT_DATA_STRING_KEY, ""));
  if (order.size() != facing.size()) return;
  for (size_t i = 0; i < order.size(); i++) _cardDataList.push_back({order[i].rank, order[i].suit, facing[i]});
  if (!IsWholeGame(_cardDataList)) _cardDataList.clear();
}

}  // namespace ZOR
