#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "foundation/ZAVISaveable.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace ZOR {

class ZORDealBase;

struct ZORLeaderboardTexts {
  std::string header;
  std::string subHeader;
  std::string emptyMessage;
  std::vector<std::string> tabs;
  std::vector<std::string> yourBestHeaders;  // one for each tab
};

// The screen with the leaderboards: those of a deal of the server, or the player's own. Remembers which one the player
// saw last. Its close button and the back key dismiss it.
class ZORLeaderboardController : public engine::Component,
                                 public virtual ZAVIMultiLayoutUI,
                                 public virtual ZAVIPresentableUIView {
 public:
  virtual void SetTexts(const ZORLeaderboardTexts& texts) = 0;
  virtual void PopulateWithWinningDeal(std::shared_ptr<ZORDealBase> argWinningDeal) = 0;
  virtual void PopulateWithLocalLeaderboard(int32_t argLeaderboardType) = 0;
  // The player may have gone on to another day.
  virtual std::shared_ptr<ZORDealBase> currentDeal() const = 0;
  // Shows the button that plays the solution. Without an action there is none.
  virtual void SetOnSMHTWButtonPressed(engine::Callback<> argCB) = 0;

  static void SaveMyData(ZAVIStorageWriter& argWriter) {}
  static void LoadMyData(ZAVIStorageReader& argReader) {}
};

}  // namespace ZOR
