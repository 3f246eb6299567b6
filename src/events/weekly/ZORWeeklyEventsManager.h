#pragma once

#include <memory>
#include <string>

#include "events/sagamap/ZORSagaMapEventManagerBase.h"

namespace engine {
class Texture;
}

namespace ZOR {

// The holidays of games without an events hub: a map a week, from Sunday to Sunday, with its own button on the table.
class ZORWeeklyEventsManager final
    : public ZORSingletonManagerBehaviour<ZORWeeklyEventsManager, ZORSagaMapEventManagerBase> {
 public:
  static bool IsFeatureAvailable() { return instance() && instance()->IsFeatureEnabled(); }
  bool IsFeatureEnabled() const override;  // without a hub

  std::string EVENTS_TYPE_PREFIX() const override { return "WeeklyEvents"; }
  ZORDealBaseType GetEventDealType() const override;
  bool eventCompleted() const { return !IsEventInProgress(); }
  // New players get to know the game first.
  bool ShouldWeeklyEventsBeDelayed() const;
  bool IsEventSuppressed() const override;

  bool AttemptToShowEndEventPrompt() { return AttemptToShowEventExpiredPrompt(); }
  bool ShouldShowPlayfieldButton() const;
  std::shared_ptr<engine::Texture> GetBadgeTexture() const;  // missing without an event
  void ShowWeeklyEventsBadgeScreen();
  // For the event of an offer that is made while one of its deals is in play.
  ZORTypedEventParameters GetWeeklyEventsRVTreasureData() const;
  // From a link of customer support, which gives back the badges of so many weeks.
  void AttemptBadgeCollectionRestoreFromUrl(const std::string& argCode, const std::string& argHash);

  void DoFirstUpdate() override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

  const Words& words() const override;
  engine::DateTime dateFeatureIntroduced() const override { return {2022, 1, 1}; }
  const ZORStringBackedAsset& mapTemplate() const override;
  const ZORStringBackedAsset& mapScreenTemplate() const override;
  MapConfig CreateSagaMapConfigData(Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const override;
  // What the hub is elsewhere: the badges, or the play menu between two deals.
  void ShowHub(bool withRewards) override;

  Objective GetDealObjective() const override;
  Objective GetAlternativeDealObjective() const override;
  Objective GetReplacement(const ZORDealObjectiveBase& objective) const override {
    return GetReplacementByDealNumber(objective);
  }

 private:
  void CreatePlayfieldButton();

  // Set in the scene. They are read when a level needs one.
  ZORStringBackedAsset allDealObjectives;
  ZORStringBackedAsset easyDealObjectives;
};

}  // namespace ZOR
