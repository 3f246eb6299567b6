#include "daily/challenges/ZORTrophyRoomPopupController.h"

#include <algorithm>
#include <utility>

#include "app/ZORGameManagerBase.h"
#include "app/ZORServerTimeManager.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengesController.h"
#include "daily/challenges/ZORThemedDailyChallengeUI.h"
#include "daily/challenges/ZORTrophyMonthButton.h"
#include "daily/challenges/ZORTrophyMonthView.h"
#include "engine/scene/Fields.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/ToggleGroup.h"
#include "foundation/ZORUtil.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {
namespace {

using engine::DateTime;
using Key = LocKey::ZOR;
using TrophyType = ZORDailyChallengeTrophyType;

const ZORDailyChallengesArchives& Archives() {
  return *ZORDailyChallengesManager::instance()->archives();
}

struct Months {
  DateTime first, last;
};
Months MonthsToView(DateTime now) {
  return {Archives().GetOldestViewableMonth(now),
          ZORUtil::GetFirstDayOfMonth(ZORDailyChallengesArchives::GetNewestViewableMonth(now))};
}

}  // namespace

ENGINE_COMPONENT(ZORTrophyRoomPopupController)
ENGINE_COMPONENT(ZORTrophyRoomPopupElement)

void ZORTrophyRoomPopupElement::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("closeButton", closeButton);
  fields("helpButton", helpButton);
  fields.Needs("previousYearButton", previousYearButton);
  fields.Needs("nextYearButton", nextYearButton);
  fields.Needs("yearText", yearText);
  fields.Needs("scrollRect", scrollRect);
  fields.Needs("monthTrophyParent", monthTrophyParent);
  fields.Needs("trophyMonthButtonTemplate", trophyMonthButtonTemplate);
  fields.Needs("trophyMonthSeatTemplate", trophyMonthSeatTemplate);
  fields("numTilesToFill", numTilesToFill);
  fields.Needs("trophyMonthView", trophyMonthView);
  fields.Needs("earnedTrophyRadialAnimation", earnedTrophyRadialAnimation);
  fields.Needs("monthPicture", monthPicture);
  fields.Needs("monthYearText", monthYearText);
  fields.Needs("solvedText", solvedText);
  fields.Needs("numberUntilNextText", numberUntilNextText);
}

// Makes the tiles higher on high screens, so that the tiles of a year fill the page.
void ZORTrophyRoomPopupElement::OnFrame() {
  const float height = scrollRect->viewport()->size().y;
  if (std::exchange(room, height) == height) return;
  const auto grid = monthTrophyParent->GetComponent<engine::GridLayout>();
  const auto numRows = static_cast<float>(numTilesToFill / grid->constraintCount());
  const float tiles = height - static_cast<float>(grid->padding().On(engine::Axis::Vertical)) + grid->spacing().y;
  if (tileHeight <= 0.0f) tileHeight = grid->cellSize().y;
  grid->cellSize({grid->cellSize().x, std::max(tileHeight, tiles / numRows - grid->spacing().y)});
}

bool ZORTrophyRoomPopupElement::areBannerAdsSupported() const {
  return ZORMultiLayoutElementBase::areBannerAdsSupported() &&
         !ZORDailyChallengesElements::IsDeviceTooSquareForBannerAd();
}

void ZORTrophyRoomPopupController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  now = ZORServerTimeManager::Now();
  _selectedMonth = ZORUtil::GetFirstDayOfMonth(now);
  ZORBannerScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORTrophyRoomPopupElement::closeButton, {this, &ZORTrophyRoomPopupController::Leave});
  WireButton(&ZORTrophyRoomPopupElement::helpButton, {this, [this] { onHelp(); }});
  WireButton(&ZORTrophyRoomPopupElement::previousYearButton, {this, [this] { TurnYear(-1); }});
  WireButton(&ZORTrophyRoomPopupElement::nextYearButton, {this, [this] { TurnYear(1); }});
  if (const auto app = ZORGameManagerBase::instance()) {
    ForEachLayout(
        [&app](ZORTrophyRoomPopupElement& layout) { app->FrameRateLimiterObserveScrollRect(layout.scrollRect); });
  }
}

void ZORTrophyRoomPopupController::TurnYear(int32_t years) {
  ZORCoreAudioHooks::instance()->defaultButtonTapSound.Play();
  SetYear(_selectedMonth.year() + years);
  currentlyDisplayedElement()->scrollRect->normalizedPosition({0.0f, 1.0f});
}

void ZORTrophyRoomPopupController::SetYear(int32_t year) {
  const DateTime first = MonthsToView(now).first;
  SelectMonth(year == now.year() ? now : std::max(DateTime(year, 1, 1), first));
}

void ZORTrophyRoomPopupController::SelectMonth(DateTime month) {
  Set(_selectedMonth, ZORUtil::GetFirstDayOfMonth(month));
}

void ZORTrophyRoomPopupController::ShowState(ZORTrophyRoomPopupElement& layout) {
  const Months months = MonthsToView(now);
  const int32_t year = _selectedMonth.year();
  layout.yearText->text(std::to_string(year));
  layout.previousYearButton->interactable(months.first.year() < year);
  layout.nextYearButton->interactable(months.last.year() > year);

  while (layout.trophyMonthButtons.size() < 12) {
    const auto button = engine::Instantiate(layout.trophyMonthButtonTemplate, layout.monthTrophyParent->transform());
    button->group(layout.monthTrophyParent);
    button->onMonthSelected += {this, [this](DateTime month) {
                                  ZORCoreAudioHooks::instance()->defaultButtonTapSound.Play();
                                  SelectMonth(month);
                                }};
    layout.trophyMonthButtons.push_back(button);
  }
  while (static_cast<int32_t>(layout.trophyMonthSeats.size()) < layout.numTilesToFill) {
    layout.trophyMonthSeats.push_back(
        engine::Instantiate(layout.trophyMonthSeatTemplate, layout.monthTrophyParent->transform()));
  }
  DateTime month(year, 12, 1);
  int32_t numMonths = 0;
  for (const engine::Ref<ZORTrophyMonthButton>& button : layout.trophyMonthButtons) {
    const bool isThere = month >= months.first && month <= months.last;
    button->object()->SetActive(isThere);
    numMonths += isThere ? 1 : 0;
    button->SetMonth(month, Archives());
    if (month == _selectedMonth) button->SetIsOn(true);
    month = month.AddMonths(-1);
  }
  for (const engine::Ref<engine::SceneObject>& seat : layout.trophyMonthSeats) {
    seat->SetActive(numMonths++ < layout.numTilesToFill);
  }
  ShowSelectedMonth(layout);
}

void ZORTrophyRoomPopupController::ShowSelectedMonth(ZORTrophyRoomPopupElement& layout) const {
  const DateTime month = _selectedMonth;
  const int32_t numCrowns = Archives().GetNumEarnedCrownsForMonth(month, false);
  const TrophyType next = Archives().GetNextTrophyForMonth(month);
  const bool hasTrophy = Archives().GetCurrentTrophyForMonth(month) != TrophyType::None;
  layout.trophyMonthView->LoadTrophyOf(month, Archives());
  layout.earnedTrophyRadialAnimation->SetActive(hasTrophy);
  layout.monthPicture->SetTheme(month.month());
  layout.monthYearText->text(ZORLocalization::Get(Key::TROPHY_OVERVIEW_DATE_FORMAT,
                                                  ZORLocalization::GetMonthName(month.month(), true), month.year()));
  layout.solvedText->text(ZORLocalization::Get(Key::TROPHY_OVERVIEW_SOLVED_TEXT_FORMAT, numCrowns,
                                               ZORDailyChallengesArchives::GetMaxNumCrownsForMonth(month)));
  std::string hope;
  if (!ZORDailyChallengesManager::CanViewMonth(month, now)) {
    if (!hasTrophy) hope = ZORLocalization::Get(Key::NO_TROPHY);
  } else if (next != TrophyType::None) {
    hope = ZORLocalization::Get(Key::TROPHY_OVERVIEW_UNTIL_NEXT_TROPHY_FORMAT,
                                ZORDailyChallengesArchives::GetNumCrownsNeededForTrophy(next, month) - numCrowns,
                                ZORTrophyMonthView::GetNameForTrophyType(next));
  }
  layout.numberUntilNextText->text(hope);
}

}  // namespace ZOR
