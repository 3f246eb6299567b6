#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "cards/ZORDealBase.h"
#include "quarrow/QuarrowBoard.h"

namespace ZOR {

class QuarrowDealCollection;

// A deal of this game: 28 cells, 24 cards and four gaps, which any rank above Six stands for.
class QuarrowDeal : public ZORDealBase {
 public:
  explicit QuarrowDeal(Type argType = Type::Invalid, engine::DateTime argDate = {}, int32_t argLayoutId = 1);

  // A deal with a mini-shuffle of its own, see PerformCustomMiniShuffle.
  static std::shared_ptr<QuarrowDeal> CreateTutorialDeal(std::string_view encodedDeal,
                                                         std::string customMiniShuffleData);
  // From the deals file of a mode; by default the player's.
  static std::shared_ptr<QuarrowDeal> CreateRandomDeal();
  static std::shared_ptr<QuarrowDeal> CreateRandomDeal(bool hardModeEnabled);
  static std::shared_ptr<QuarrowDeal> CreateNumberedDeal(int32_t gameId);
  // A deal shuffled by the clock when the file has no such record.
  static std::shared_ptr<QuarrowDeal> CreateDealWithIndex(int32_t dealIndex, Type dealType, bool hardModeEnabled);
  // From an answer of the server. Nothing when there was none or when its cards can't be dealt.
  static std::shared_ptr<QuarrowDeal> CreateNumberedDeal(const std::shared_ptr<ZORWinDealParserResult>& parseResult);
  static std::shared_ptr<QuarrowDeal> CreateDailyChallengeDeal(
      const std::shared_ptr<ZORWinDealParserResult>& parseResult, engine::DateTime date);
  // The one that the game ships with for a day and a mode, the same for everyone and every four years. It has no
  // leaderboards.
  static std::shared_ptr<QuarrowDeal> CreateDailyChallengeDeal(engine::DateTime date, bool hardModeEnabled);
  static std::shared_ptr<QuarrowDeal> CreateWinningDeal(const std::shared_ptr<ZORWinDealParserResult>& parseResult,
                                                        Type dealType, engine::DateTime date);

  // The deals file of a mode.
  static const QuarrowDealCollection& GetDealCollection(bool isHardMode);

  void SetType(Type type) { ChangeDealType(type); }
  bool hardModeEnabled() const { return _hardModeEnabled; }
  void hardModeEnabled(bool hardModeEnabled) { _hardModeEnabled = hardModeEnabled; }
  // From 0 to 1; 0 when nobody knows.
  float winRate() const { return _winRate; }
  void winRate(float winRate) { _winRate = winRate; }
  int32_t dealIndex() const { return _dealIndex; }
  // Its cards are those of its record, and not shuffled or chosen by hand.
  bool IsFromDealCollection() const;
  bool hasDownloadedLeaderboardData() const { return _hasDownloadedLeaderboardData; }

  // The board as it is dealt.
  QuarrowBoard GetBoard() const;
  bool IsValidDeal() const override;
  bool IsOutOfSyncWithSettings() const override;
  // Those of the deals file have no leaderboards.
  bool CanViewLeaderboard() const override {
    return _hasDownloadedLeaderboardData && ZORDealBase::CanViewLeaderboard();
  }

  using ZORDealBase::CreateRandomShuffle;
  void CreateRandomShuffle(int32_t seed) override;

  int32_t GetMiniShuffleSeed(int32_t shuffleIndex) const;
  bool HasCustomMiniShuffle() const { return !_customMiniShuffleData.empty(); }
  // Puts the cards of a mini-shuffle into the order that the deal's script has for it, one line each. False, and no
  // change, when the script doesn't fit these cards.
  bool PerformCustomMiniShuffle(int32_t shuffleIndex, std::vector<QuarrowCard>& freeCardList) const;

  // The moves that win the deal; one without cards is the mini-shuffle. None when the server's text makes no sense.
  std::vector<ZORMoveData> GetSolutionMoves() const override;
  // Deals that no server has told of have no solution until they are asked to find one.
  void FindSolutionIfNeeded();
  int32_t GetNumSolutionMoves() const override;

  std::string GetAnalyticsNameForLayout() const override { return "Quarrow"; }
  // The deal's record as it is reported.
  std::string GetDealOrderAsByteString() const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  bool _hasDownloadedLeaderboardData = false;  // its leaderboards came from the server
  bool _hardModeEnabled = false;
  std::string _customMiniShuffleData;
  int32_t _dealIndex = 0;
  float _winRate = 0.0f;
};

}  // namespace ZOR
