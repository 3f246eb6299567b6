#pragma once

#include <vector>

#include "daily/leaderboards/ZORLeaderboardEntryElements.h"
#include "daily/leaderboards/ZORLeaderboardPage.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class Button;
class ScrollView;
}  // namespace engine

namespace ZOR {

class ZORButtonVisualDisable;
class ZORToggleGroup;

// The leaderboard screen for one shape of screen.
class ZORLeaderboardElements final : public ZORMultiLayoutElementBase {
 public:
  template <class T>
  using Ref = engine::Ref<T>;

  Ref<engine::Label> headerLabel;
  Ref<engine::Label> subHeaderLabel;
  Ref<engine::Button> closeButton;
  Ref<engine::Button> nicknameButton;
  Ref<engine::Button> previousLeaderboardButton;
  Ref<engine::Button> nextLeaderboardButton;
  Ref<ZORButtonVisualDisable> previousLeaderboardLook;
  Ref<ZORButtonVisualDisable> nextLeaderboardLook;
  Ref<engine::SceneObject> smhtwButtonContainer;
  Ref<engine::Button> smhtwButton;
  Ref<ZORToggleGroup> leaderboardToggle;
  Ref<engine::Label> emptyMessageLabel;
  Ref<engine::ScrollView> entryScrollView;
  // The size at which the phone draws the names of players.
  float aliasFontSize = 0.0f;
  float aliasMaximumWidth = 0.0f;

  void ShowTabs(const std::vector<std::string>& names, int32_t selected, const std::vector<bool>& badges);
  void ShowPage(const ZORLeaderboardPage& page, const ZORAtlas* names);
  void ScrollToTop();
  // Replaces the closing cross on the right by a back arrow on the left. Used when another screen has opened the
  // leaderboards.
  void LeadBack();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  Ref<engine::SceneObject> crossSign;
  Ref<engine::SceneObject> arrowSign;
  Ref<ZORLeaderboardEntryElements> entryTemplate;
  Ref<engine::SceneObject> entryContainer;
  std::vector<Ref<ZORLeaderboardEntryElements>> entries;  // made when needed, and hidden when unused
  Ref<engine::SceneObject> personalBestParent;
  Ref<engine::Label> personalBestHeader;
  Ref<engine::Label> personalBestValueLabel;
  Ref<engine::SceneObject> footerTextContainer;
  std::vector<Ref<engine::Label>> footerText;
  std::vector<bool> toggleBadges;
};

}  // namespace ZOR
