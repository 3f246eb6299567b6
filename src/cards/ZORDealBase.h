#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "cards/ZORDealBaseCardRankSuit.h"
#include "cards/ZORDealBaseType.h"
#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "foundation/ZAVISaveable.h"
#include "gamelogic/winningdeals/ZORWinDealLeaderboard.h"

namespace ZOR {

class ZORCard;
class ZORDeck;
class ZORGameWonResult;
class ZORWinningDealLeaderboardResults;
struct ZORMoveData;
struct ZORWinDealParserResult;

// A deal: its kind, the order of its cards and, if it comes from the server, its solution and leaderboards. The order
// never changes. During the game, the table knows where each card lies. Each game derives its own class.
class ZORDealBase : public engine::Object, public virtual ZAVISaveable {
 public:
  using Type = ZORDealBaseType;
  using CardRankSuit = ZORDealBaseCardRankSuit;

  bool isDebugDeal = false;
  bool isDealReplay = false;  // whether the player plays the same cards again
  bool isFromCache = false;   // whether a deal of the server was taken from the device's cache
  std::string solution;       // in the server's format, which GetSolutionMoves reads

  Type type() const { return _type; }
  void ChangeDealType(Type newType) { _type = newType; }
  const std::vector<CardRankSuit>& cardOrderList() const { return _cardOrderList; }
  // The deal's number on the server or within its event.
  int32_t gameId() const { return _gameId; }
  void gameId(int32_t gameId) { _gameId = gameId; }
  int32_t layoutId() const { return _layoutId; }
  void layoutId(int32_t layoutId) { _layoutId = layoutId; }
  int32_t randomSeed() const { return _randomSeed; }
  engine::DateTime date() const { return _date; }
  // The screen or prompt from which the player started the deal, for analytics.
  const std::string& dealEntryPoint() const { return _dealEntryPoint; }
  void SetDealEntryPoint(std::string argEntryPoint) { _dealEntryPoint = std::move(argEntryPoint); }

  // A deal of the type TravelSouvenirEvent is also of the kind TravelEvent.
  bool IsOfKind(Type kind) const {
    return _type == kind || (kind == Type::TravelEvent && _type == Type::TravelSouvenirEvent);
  }
  // Whether the deal belongs to an event that sets a goal for each of its deals.
  bool IsEventDeal() const { return _type >= Type::WeeklyEvent && _type <= Type::TravelSouvenirEvent; }
  // Whether the deal has a type and a card order that can be dealt.
  virtual bool IsValidDeal() const { return _type != Type::Invalid && !_cardOrderList.empty(); }
  virtual void PrepareForNewDeal(bool argIsReplay) { isDealReplay = argIsReplay; }
  virtual bool CanViewShowMeHowToWin() const { return IsServerDeal(); }
  virtual bool CanViewLeaderboard() const { return IsServerDeal(); }
  virtual bool ShouldShowLeaderboardButton() const { return true; }  // always in this game
  // Whether a setting that shaped the deal has changed since the deal was made.
  virtual bool IsOutOfSyncWithSettings() const { return false; }

  std::string GetEncodedDealOrder() const { return ZOR::GetEncodedDealOrder(_cardOrderList); }
  virtual void LoadEncodedDealOrder(std::string_view encodedDealOrder);

  // The deck whose cards the deal puts in order. By default this is the deck of the table.
  virtual engine::Ref<ZORDeck> GetDeck() const;
  // Returns the card at this place of the deal's order, or null when the deck has no such card.
  engine::Ref<ZORCard> GetCard(int32_t dealOrderIndex) const;

  // Shuffles all cards of the deck. The same seed always gives the same order. Without a seed, the present time is used
  // as the seed.
  virtual void CreateRandomShuffle(int32_t argSeed);
  void CreateRandomShuffle();

  virtual std::string GetAnalyticsNameForLayout() const = 0;
  virtual std::vector<ZORMoveData> GetSolutionMoves() const = 0;
  virtual int32_t GetNumSolutionMoves() const = 0;

  // Fills this object with a deal that the server sent. The type of the deal must be set before.
  virtual void LoadParsedWinDeal(const ZORWinDealParserResult& parseResult);

  const ZORWinDealLeaderboard& scoreLeaderboard() const { return _scoreLeaderboard; }
  const ZORWinDealLeaderboard& movesLeaderboard() const { return _movesLeaderboard; }
  const ZORWinDealLeaderboard& firstPlayLeaderboard() const { return _firstPlayLeaderboard; }
  bool numLeaderboardSlotsDefinedByServer() const { return _numLeaderboardSlotsDefinedByServer; }
  void SetNumLeaderboardSlots(int32_t numSlots);
  virtual void AssignLeaderboardsFromWinDealParseResults(const ZORWinDealParserResult& parseResult);
  // Enters a win into the leaderboards. Entries with any of the player's names count as the player's own.
  virtual ZORWinningDealLeaderboardResults UpdateLeaderboards(const ZORGameWonResult& argResults,
                                                              const std::vector<std::string>& argPlayerAliases);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  explicit ZORDealBase(Type argType, engine::DateTime argDate = {}) : _type(argType), _date(argDate.date()) {}

  void SetShuffledOrder(std::vector<CardRankSuit> order, int32_t seed);

 private:
  bool IsServerDeal() const { return _type == Type::Winning || _type == Type::Daily || _type == Type::Numbered; }
  bool HasRandomSeed() const { return _type == Type::Random || _type == Type::Numbered || _type == Type::SpecialEvent; }

  Type _type;
  std::vector<CardRankSuit> _cardOrderList;
  int32_t _gameId = 0;
  int32_t _layoutId = 0;
  int32_t _randomSeed = 0;
  engine::DateTime _date;
  bool _numLeaderboardSlotsDefinedByServer = false;
  ZORWinDealLeaderboard _scoreLeaderboard{ZORWinDealLeaderboard::LeaderboardType::BestScore};
  ZORWinDealLeaderboard _movesLeaderboard{ZORWinDealLeaderboard::LeaderboardType::BestMoves};
  ZORWinDealLeaderboard _firstPlayLeaderboard{ZORWinDealLeaderboard::LeaderboardType::FirstPlay};
  std::string _dealEntryPoint;
};

}  // namespace ZOR
