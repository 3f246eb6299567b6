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

// One deal: of what kind it is, in which order its cards are dealt and, for deals of the server, how it is won and by
// whom it was. The order stays as it was dealt; where the cards are now, the table knows. Each game has its own class.
class ZORDealBase : public engine::Object, public virtual ZAVISaveable {
 public:
  using Type = ZORDealBaseType;
  using CardRankSuit = ZORDealBaseCardRankSuit;

  bool isDebugDeal = false;
  bool isDealReplay = false;  // dealt again
  bool isFromCache = false;   // a deal of the server that had been kept here
  std::string solution;       // as the server tells it; the game reads it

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
  // Where the player started it, for analytics.
  const std::string& dealEntryPoint() const { return _dealEntryPoint; }
  void SetDealEntryPoint(std::string argEntryPoint) { _dealEntryPoint = std::move(argEntryPoint); }

  // A journey with souvenirs is a journey, too.
  bool IsOfKind(Type kind) const {
    return _type == kind || (kind == Type::TravelEvent && _type == Type::TravelSouvenirEvent);
  }
  // Of an event whose deals ask for something.
  bool IsEventDeal() const { return _type >= Type::WeeklyEvent && _type <= Type::TravelSouvenirEvent; }
  // Has a type and an order that can be dealt.
  virtual bool IsValidDeal() const { return _type != Type::Invalid && !_cardOrderList.empty(); }
  virtual void PrepareForNewDeal(bool argIsReplay) { isDealReplay = argIsReplay; }
  virtual bool CanViewShowMeHowToWin() const { return IsServerDeal(); }
  virtual bool CanViewLeaderboard() const { return IsServerDeal(); }
  virtual bool ShouldShowLeaderboardButton() const { return true; }
  // A setting that shaped the deal has changed since.
  virtual bool IsOutOfSyncWithSettings() const { return false; }

  std::string GetEncodedDealOrder() const { return ZOR::GetEncodedDealOrder(_cardOrderList); }
  virtual void LoadEncodedDealOrder(std::string_view encodedDealOrder);

  // The cards that it puts in order: those on the table.
  virtual engine::Ref<ZORDeck> GetDeck() const;
  // The card at a place of the order; missing when the deck has none like it.
  engine::Ref<ZORCard> GetCard(int32_t dealOrderIndex) const;

  // All cards of the deck, shuffled. The same seed always gives the same deal; without one the clock decides.
  virtual void CreateRandomShuffle(int32_t argSeed);
  void CreateRandomShuffle();

  virtual std::string GetAnalyticsNameForLayout() const = 0;
  virtual std::vector<ZORMoveData> GetSolutionMoves() const = 0;
  virtual int32_t GetNumSolutionMoves() const = 0;

  // Takes over what the server told. The deal must have its type.
  virtual void LoadParsedWinDeal(const ZORWinDealParserResult& parseResult);

  const ZORWinDealLeaderboard& scoreLeaderboard() const { return _scoreLeaderboard; }
  const ZORWinDealLeaderboard& movesLeaderboard() const { return _movesLeaderboard; }
  const ZORWinDealLeaderboard& firstPlayLeaderboard() const { return _firstPlayLeaderboard; }
  bool numLeaderboardSlotsDefinedByServer() const { return _numLeaderboardSlotsDefinedByServer; }
  void SetNumLeaderboardSlots(int32_t numSlots);
  virtual void AssignLeaderboardsFromWinDealParseResults(const ZORWinDealParserResult& parseResult);
  // Enters a win under the player's names.
  virtual ZORWinningDealLeaderboardResults UpdateLeaderboards(const ZORGameWonResult& argResults,
                                                              const std::vector<std::string>& argPlayerAliases);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  explicit ZORDealBase(Type argType, engine::DateTime argDate = {}) : _type(argType), _date(argDate.date()) {}

  // The order of a shuffled deal.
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
