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

// Another app of the maker that this game advertises.
class ZOROrvaneCrossPromoSpotData final : public engine::Definition {
 public:
  enum class OrvaneCrossPromoEntryPoint { Popup, ResultsTray };

  std::string appTitle;
  std::shared_ptr<engine::Texture> appIcon;
  std::string popupURL;
  std::string resultsTrayURL;
  int64_t appleStoreID = 0;

  bool IsValid() const;
  // Returns false and logs an error when the app has no address for this entry point.
  bool OpenStorePageBrowser(OrvaneCrossPromoEntryPoint entryPoint) const;
  // Opens the app's page by its id in the store.
  bool OpenStorePageOverlay() const;
  void Fields(engine::FieldVisitor& fields) override;
};

class ZOROrvaneCrossPromoConfig final : public engine::Definition {
 public:
  using AppList = std::vector<engine::Ref<ZOROrvaneCrossPromoSpotData>>;

  AppList crossPromoTrayAppDataList;
  AppList crossPromoPopupAppDataList;
  std::string gamesPopupBadgeVersion;  // version in which the popup last got something new

  void Fields(engine::FieldVisitor& fields) override;
};

// Shows other apps of the Orvane edition, which has no ads, in a popup and below the results.
// This game doesn't use the class.
class ZOROrvaneCrossPromoManager final : public ZORSingletonManagerBehaviour<ZOROrvaneCrossPromoManager> {
 public:
  // Null when no configuration is set.
  engine::Ref<ZOROrvaneCrossPromoConfig> orvaneCrossPromoConfig() const { return _orvaneCrossPromoConfig; }

  // Whether the games button gets a badge, which points to something new in the popup. Players who began with an older
  // version see the badge until they open the popup. New players see no badge.
  bool ShouldBadgeGamesButton() const;
  void ClearGamesButtonBadge();

  bool ShouldShowOrvaneCrossPromoTray() const { return false; }
  // Counts how often the apps were shown today.
  void UpdateOrvaneCrossPromoParamsAfterWinning();

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  bool staysInGame = false;  // true only in tests; otherwise this object destroys itself at the start
  engine::Ref<ZOROrvaneCrossPromoConfig> _orvaneCrossPromoConfig;
  int32_t orvaneCrossPromoTrayDisplayCountToday = 0;
  engine::DateTime orvaneCrossPromoTrayLastDateDisplayed;
  std::string gamesButtonBadgeVersionSeen;
};

}  // namespace ZOR
