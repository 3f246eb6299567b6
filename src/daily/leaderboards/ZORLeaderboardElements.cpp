#include "daily/leaderboards/ZORLeaderboardElements.h"

#include "app/ZORGameManagerBase.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "ui/framework/widgets/ZORButtonVisualDisable.h"
#include "ui/framework/widgets/ZORToggle.h"
#include "ui/framework/widgets/ZORToggleGroup.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

struct Corner {
  glm::vec2 anchor;
  glm::vec2 pivot;
  glm::vec2 position;
};

Corner CornerOf(const engine::Button& button) {
  const auto place = button.rectTransform();
  return {place->anchorMin(), place->pivot(), place->anchoredPosition()};
}

void PutInto(const Corner& corner, const engine::Button& button) {
  const auto place = button.rectTransform();
  place->anchorMin(corner.anchor);
  place->anchorMax(corner.anchor);
  place->pivot(corner.pivot);
  place->anchoredPosition(corner.position);
}

}  // namespace

ENGINE_COMPONENT(ZORLeaderboardElements)

void ZORLeaderboardElements::OnWake() {
  ZORMultiLayoutElementBase::OnWake();
  if (const auto app = ZORGameManagerBase::instance()) app->FrameRateLimiterObserveScrollRect(entryScrollView);
}

void ZORLeaderboardElements::ShowTabs(const std::vector<std::string>& names, int32_t selected,
                                      const std::vector<bool>& badges) {
  if (names.empty()) return;
  leaderboardToggle->RepopulateWithOptions(names, selected);
  if (toggleBadges == badges) return;  // a badge that is attached again would fade in again
  toggleBadges = badges;
  for (size_t i = 0; i < badges.size(); ++i) {
    const auto tab = leaderboardToggle->GetToggleAtIndex(static_cast<int32_t>(i))->transform();
    if (badges[i]) {
      ZORBadge::Attach(tab);
    } else {
      ZORBadge::Remove(tab);
    }
  }
}

void ZORLeaderboardElements::ShowPage(const ZORLeaderboardPage& page, const ZORAtlas* names) {
  while (entries.size() < page.rows.size()) {
    entries.push_back(engine::Instantiate(entryTemplate, entryContainer->transform()));
  }
  for (size_t i = 0; i < entries.size(); ++i) {
    entries[i]->object()->SetActive(i < page.rows.size());
    if (i >= page.rows.size()) continue;
    const ZORLeaderboardPage::Row& row = page.rows[i];
    entries[i]->SetLeftLabelText(row.rank);
    entries[i]->SetEntryName(row.name, names);
    entries[i]->SetRightLabelText(row.value);
    entries[i]->SetHiglighted(row.isHighlighted);
    entries[i]->ShowMedalFor(i);
  }

  personalBestParent->SetActive(!page.personalBestHeader.empty());
  personalBestHeader->text(page.personalBestHeader);
  personalBestValueLabel->text(page.personalBest);
  footerTextContainer->SetActive(!page.footer.empty());
  for (size_t i = 0; i < footerText.size(); ++i) footerText[i]->text(i < page.footer.size() ? page.footer[i] : "");
}

void ZORLeaderboardElements::ScrollToTop() {
  entryScrollView->StopMovement();
  const auto content = entryScrollView->content();
  content->anchoredPosition({content->anchoredPosition().x, 0.0f});
}

void ZORLeaderboardElements::LeadBack() {
  crossSign->SetActive(false);
  arrowSign->SetActive(true);
  const Corner left = CornerOf(*nicknameButton), right = CornerOf(*closeButton);
  PutInto(left, *closeButton);
  PutInto(right, *nicknameButton);
}

void ZORLeaderboardElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("headerLabel", headerLabel);
  fields.Needs("subHeaderLabel", subHeaderLabel);
  fields.Needs("closeButton", closeButton);
  fields.Needs("crossSign", crossSign);
  fields.Needs("arrowSign", arrowSign);
  fields.Needs("nicknameButton", nicknameButton);
  fields.Needs("previousLeaderboardButton", previousLeaderboardButton);
  fields.Needs("nextLeaderboardButton", nextLeaderboardButton);
  fields.Needs("previousLeaderboardLook", previousLeaderboardLook);
  fields.Needs("nextLeaderboardLook", nextLeaderboardLook);
  fields("smhtwButtonContainer", smhtwButtonContainer);
  fields.Needs("smhtwButton", smhtwButton);
  fields.Needs("leaderboardToggle", leaderboardToggle);
  fields.Needs("emptyMessageLabel", emptyMessageLabel);
  fields.Needs("entryScrollView", entryScrollView);
  fields("aliasFontSize", aliasFontSize);
  fields("aliasMaximumWidth", aliasMaximumWidth);
  fields.Needs("entryTemplate", entryTemplate);
  fields.Needs("entryContainer", entryContainer);
  fields.Needs("personalBestParent", personalBestParent);
  fields.Needs("personalBestHeader", personalBestHeader);
  fields.Needs("personalBestValueLabel", personalBestValueLabel);
  fields.Needs("footerTextContainer", footerTextContainer);
  fields("footerText", footerText);
}

}  // namespace ZOR
