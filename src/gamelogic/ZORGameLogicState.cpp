#include "gamelogic/ZORGameLogicState.h"

#include <utility>

#include "account/ZORNickname.h"
#include "app/ZORGameManagerBase.h"
#include "cards/ZORDealBase.h"
#include "daily/multiplayer/ZORMultiplayerGhostMatch.h"
#include "engine/core/Format.h"
#include "foundation/ZORTimers.h"

namespace ZOR {
namespace {

constexpr const char* GAME_IN_PROGRESS_KEY = "GameInProgress";
constexpr const char* IS_CURR_GAME_REPLAY_KEY = "IsCurrGameReplay";
constexpr const char* IS_STILL_AT_STAKE_KEY = "IsStillAtStake";
constexpr const char* MOVES_MADE_KEY = "MovesMade";
constexpr const char* UNDOS_USED_KEY = "UndosUsed";
constexpr const char* HINTS_USED_KEY = "HintsUsed";
constexpr const char* GAMEPLAY_TIMER_KEY = "GameplayTimer";
constexpr const char* PREVIOUS_DEAL_DESCRIPTION_KEY = "PreviousDealDescription";

std::shared_ptr<ZORCountupTimer> NewGameplayTimer(float seconds = 0.0f) {
  return engine::Make<ZORCountupTimer>(ZORCountupTimer::INFINITE_COUNT_UP_TIME, seconds, nullptr);
}

const char* DescriptionOf(ZORDealBaseType type) {
  using enum ZORDealBaseType;
  switch (type) {
    case Winning:
      return "Winning #{0}";
    case Daily:
      return "Daily #{0} {1:dd/MM/yyyy}";
    case Multi:
      return "Multiplayer";
    case Numbered:
      return "Numbered #{0}";
    case WeeklyEvent:
      return "Weekly Event";
    case HolidayEvent:
      return "Holiday Event";
    case TravelEvent:
      return "Travel Event";
    case TravelSouvenirEvent:
      return "Vedavo Zozuroze Event";
    case OnlineGame:
      return "Online Game";
    case TimedTourneyGame:
      return "Today Tournament";
    default:
      return "Random";
  }
}

}  // namespace

ZORGameLogicState::ZORGameLogicState() : gameplayTimer(NewGameplayTimer()) {}

void ZORGameLogicState::ResetState() {
  _previousDealDescription = GetCurrentDealDescription();
  currDealBase(nullptr);
  ResetToBeginning();
}

void ZORGameLogicState::ResetToBeginning() {
  movesMade = 0;
  undosUsed = 0;
  hintsUsed = 0;
  gameInProgress = false;
  isCurrGameReplay = false;
  isStillAtStake = false;
  moveDataStack.clear();
  totalMovesDataStack.clear();
  gameplayTimer->Stop();
  gameplayTimer->SetTime(0.0f);
}

void ZORGameLogicState::PrepareForNewDeal(std::shared_ptr<ZORDealBase> argDealBase, bool argIsReplay) {
  const auto last = currDealBase();
  const bool isSameDeal = gameInProgress && last && last->GetEncodedDealOrder() == argDealBase->GetEncodedDealOrder();
  const bool isUndecided = isSameDeal && !HasCounted();
  const bool wasBegun = IsBegun();
  ResetState();
  currDealBase(std::move(argDealBase));
  isCurrGameReplay = argIsReplay && (wasBegun || !isUndecided);  // an untouched deal is still new
  isStillAtStake = isUndecided && wasBegun;
  gameInProgress = true;
  gameplayTimer = NewGameplayTimer();  // a stopped timer can't be started again
}

std::string ZORGameLogicState::GetCurrentDealDescription() const {
  const auto deal = currDealBase();
  if (!deal) return {};
  return (isCurrGameReplay ? "Replay of " : "") +
         engine::Format(DescriptionOf(deal->type()), deal->gameId(), deal->date());
}

std::string ZORGameLogicState::GetEncodedMoves() const {
  std::string text;
  for (const ZORMoveData& move : moveDataStack) text += static_cast<char>('0' + move.fromStackIdx);
  return text;
}

std::shared_ptr<ZORMultiplayerGhostMatch> ZORGameLogicState::ToGhostMatch() const {
  using enum ZORDealBaseType;
  const auto deal = currDealBase();
  const auto& nickname = ZORGameManagerBase::instance()->nicknameManager;
  return std::make_shared<ZORMultiplayerGhostMatch>(ZORMultiplayerGhostMatch{
      .opponentDisplayName = nickname && nickname->HasValidNickname() ? nickname->nickname() : "",
      .deckString = deal->GetEncodedDealOrder(),
      .playTime = gameplayTimer->time(),
      .source = deal->type() == Multi   ? "multiplayer"
                : deal->type() == Daily ? "daily"
                                        : "winning",
      .platform = "android",
      .opponentMiniMoves = ZORMoveData::ToMiniMoveData(totalMovesDataStack)});
}

void ZORGameLogicState::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetBool(GAME_IN_PROGRESS_KEY, gameInProgress);
  writer.SetFloat(GAMEPLAY_TIMER_KEY, gameplayTimer->time());
  writer.SetInt(MOVES_MADE_KEY, movesMade);
  writer.SetInt(HINTS_USED_KEY, hintsUsed);
  writer.SetInt(UNDOS_USED_KEY, undosUsed);
  writer.SetBool(IS_CURR_GAME_REPLAY_KEY, isCurrGameReplay);
  writer.SetBool(IS_STILL_AT_STAKE_KEY, isStillAtStake);
  writer.SetString(PREVIOUS_DEAL_DESCRIPTION_KEY, _previousDealDescription);
}

void ZORGameLogicState::LoadMyData(ZAVIStorageReader& reader) {
  gameInProgress = reader.GetBool(GAME_IN_PROGRESS_KEY, false);
  gameplayTimer = NewGameplayTimer(reader.GetFloat(GAMEPLAY_TIMER_KEY, 0.0f));
  movesMade = reader.GetInt(MOVES_MADE_KEY, 0);
  hintsUsed = reader.GetInt(HINTS_USED_KEY, 0);
  undosUsed = reader.GetInt(UNDOS_USED_KEY, 0);
  isCurrGameReplay = reader.GetBool(IS_CURR_GAME_REPLAY_KEY, false);
  isStillAtStake = reader.GetBool(IS_STILL_AT_STAKE_KEY, false);
  _previousDealDescription = reader.GetString(PREVIOUS_DEAL_DESCRIPTION_KEY, "");
}

}  // namespace ZOR
