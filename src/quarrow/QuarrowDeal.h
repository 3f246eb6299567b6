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

// A deal of this game: 24 cards and four gaps in 28 cells. Cards with a rank above Six stand for gaps.
class QuarrowDeal : public ZORDealBase {
 public:
  explicit QuarrowDeal(Type argType = Type::Invalid, engine::DateTime argDate = {}, int32_t argLayoutId = 1);

  // customMiniShuffleData defines the result of the mini-shuffle, see PerformCustomMiniShuffle.
  static std::shared_ptr<QuarrowDeal> CreateTutorialDeal(std::string_view encodedDeal,
                                                         std::string customMiniShuffleData);
  // These functions take a deal from the file for normal or hard mode. Without an argument for the mode, the player's
  // setting is used.
  static std::shared_ptr<QuarrowDeal> CreateRandomDeal();
  static std::shared_ptr<QuarrowDeal> CreateRandomDeal(bool hardModeEnabled);
  static std::shared_ptr<QuarrowDeal> CreateNumberedDeal(int32_t gameId);
  // If the file has no deal with this index, the cards are shuffled at random.
  static std::shared_ptr<QuarrowDeal> CreateDealWithIndex(int32_t dealIndex, Type dealType, bool hardModeEnabled);
  // These functions create a deal from the server's answer. They return null if there is no answer or if its cards
  // can't be dealt.
  static std::shared_ptr<QuarrowDeal> CreateNumberedDeal(const std::shared_ptr<ZORWinDealParserResult>& parseResult);
  static std::shared_ptr<QuarrowDeal> CreateDailyChallengeDeal(
      const std::shared_ptr<ZORWinDealParserResult>& parseResult, engine::DateTime date);
  // Returns the game's own deal for a day. This deal is the same for all players, repeats every four years and has no
  // leaderboards.
  static std::shared_ptr<QuarrowDeal> CreateDailyChallengeDeal(engine::DateTime date, bool hardModeEnabled);
  static std::shared_ptr<QuarrowDeal> CreateWinningDeal(const std::shared_ptr<ZORWinDealParserResult>& parseResult,
                                                        Type dealType, engine::DateTime date);

  static const QuarrowDealCollection& GetDealCollection(bool isHardMode);

  void SetType(Type type) { ChangeDealType(type); }
  bool hardModeEnabled() const { return _hardModeEnabled; }
  void hardModeEnabled(bool hardModeEnabled) { _hardModeEnabled = hardModeEnabled; }
  // From 0 to 1. 0 means that the rate is unknown.
  float winRate() const { return _winRate; }
  void winRate(float winRate) { _winRate = winRate; }
  int32_t dealIndex() const { return _dealIndex; }
  // Whether the deal at dealIndex() in the game's own file has the same cards as this deal.
  bool IsFromDealCollection() const;
  bool hasDownloadedLeaderboardData() const { return _hasDownloadedLeaderboardData; }

  // Returns the board at the start of the deal.
  QuarrowBoard GetBoard() const;
  bool IsValidDeal() const override;
  bool IsOutOfSyncWithSettings() const override;
  // Deals from the game's own files have no leaderboards.
  bool CanViewLeaderboard() const override {
    return _hasDownloadedLeaderboardData && ZORDealBase::CanViewLeaderboard();
  }

  using ZORDealBase::CreateRandomShuffle;
  void CreateRandomShuffle(int32_t seed) override;

  int32_t GetMiniShuffleSeed(int32_t shuffleIndex) const;
  bool HasCustomMiniShuffle() const { return !_customMiniShuffleData.empty(); }
  // Puts the cards of a mini-shuffle into the order that customMiniShuffleData defines, which has one line for each
  // mini-shuffle. Returns false and changes nothing if the line doesn't contain exactly these cards.
  bool PerformCustomMiniShuffle(int32_t shuffleIndex, std::vector<QuarrowCard>& freeCardList) const;

  // Returns the moves that win the deal, or an empty list if the solution's text is invalid. A move without cards
  // stands for the mini-shuffle.
  std::vector<ZORMoveData> GetSolutionMoves() const override;
  // Searches for a solution if there is none yet. Only deals from a server come with a solution.
  void FindSolutionIfNeeded();
  int32_t GetNumSolutionMoves() const override;

  std::string GetAnalyticsNameForLayout() const override { return "Quarrow"; }
  // Returns the deal's cards and its win rate as numbers with commas between them. Analytics report this text.
  std::string GetDealOrderAsByteString() const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  bool _hasDownloadedLeaderboardData = false;
  bool _hardModeEnabled = false;
  std::string _customMiniShuffleData;
  int32_t _dealIndex = 0;
  float _winRate = 0.0f;
};

}  // namespace ZOR
