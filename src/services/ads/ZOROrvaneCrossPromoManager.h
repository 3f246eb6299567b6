#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/DateTime.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace engine {
class Texture;
}

namespace ZOR {

// Another app of the Orvane edition.
class ZOROrvaneCrossPromoSpotData final : public engine::Definition {
 public:
  enum class OrvaneCrossPromoEntryPoint { Popup, ResultsTray };

  std::string appTitle;
  std::shared_ptr<engine::Texture> appIcon;
  std::string popupURL;
  std::string resultsTrayURL;
  int64_t appleStoreID = 0;

  bool IsValid() const;
  // False, and a logged error, when it has none for that place.
  bool OpenStorePageBrowser(OrvaneCrossPromoEntryPoint entryPoint) const;
  // By its store id, wherever the store has it.
  bool OpenStorePageOverlay() const;
  void Fields(engine::FieldVisitor& fields) override;
};

class ZOROrvaneCrossPromoConfig final : public engine::Definition {
 public:
  using AppList = std::vector<engine::Ref<ZOROrvaneCrossPromoSpotData>>;

  AppList crossPromoTrayAppDataList;
  AppList crossPromoPopupAppDataList;
  std::string gamesPopupBadgeVersion;  // since which the popup has something new

  void Fields(engine::FieldVisitor& fields) override;
};

// The Orvane edition has no ads, and shows other apps of that edition in a popup and below the results. This game isn't
// of that edition, so the manager removes itself.
class ZOROrvaneCrossPromoManager final : public ZORSingletonManagerBehaviour<ZOROrvaneCrossPromoManager> {
 public:
  // Missing without one.
  engine::Ref<ZOROrvaneCrossPromoConfig> orvaneCrossPromoConfig() const { return _orvaneCrossPromoConfig; }

  // The button draws the eye of players who know the popup from an earlier version, until they have opened it.
  bool ShouldBadgeGamesButton() const;
  void ClearGamesButtonBadge();

  bool ShouldShowOrvaneCrossPromoTray() const { return false; }
  // Counts one more showing today.
  void UpdateOrvaneCrossPromoParamsAfterWinning();

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  bool staysInGame = false;  // only tests want that
  engine::Ref<ZOROrvaneCrossPromoConfig> _orvaneCrossPromoConfig;
  int32_t orvaneCrossPromoTrayDisplayCountToday = 0;
  engine::DateTime orvaneCrossPromoTrayLastDateDisplayed;
  std::string gamesButtonBadgeVersionSeen;
};

}  // namespace ZOR
