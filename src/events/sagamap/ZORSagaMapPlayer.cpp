#include "events/sagamap/ZORSagaMapPlayer.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Clock.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scenes.h"
#include "events/core/ZOREventDefinition.h"
#include "events/sagamap/ZOREventsHubSagaMapDefinitions.h"
#include "events/sagamap/ZOREventsHubSagaMapScreenController.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "events/sagamap/ZORSagaMapBlockerDefinition.h"
#include "events/sagamap/ZORSagaMapLook.h"
#include "foundation/ZORDateTime.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

ENGINE_COMPONENT(ZORSagaMapPlayer)

void ZORSagaMapPlayer::OnFrame() {
  constexpr float START_SECONDS = 3.0f;  // until the game has started and dealt its first deal
  if (!ZORGameManagerBase::instance()->isInitialized()) return;
  const float seconds = engine::Clock::deltaTime();
  if (_world) {
    _world->DoUpdate({seconds, seconds});
  } else if (waited < START_SECONDS && (waited += seconds) >= START_SECONDS) {
    Open(0);
  }
}

void ZORSagaMapPlayer::Open(size_t index) {
  // Another map gets a new barrier. If the same map is opened again, a barrier that was opened stays open.
  if (std::exchange(_index, index) != index || !barrier) barrier = engine::Make<ZORSagaMapBlockerDefinition>();
  waited = 1e9f;
  const auto ui = ZAVUIManagerBase::instance();
  ui->DismissAllViewsImmediately();
  const Map& map = maps[index];
  barrier->blockerLevelsDistance = map.barrierDistance;
  _world = engine::Instantiate(map.look->background ? holidayTemplate : landTemplate);
  _world->destroyOnViewDismissed(true);
  _world->onLevelBlockerStateUpdated += {this, &ZORSagaMapPlayer::ShowPlayButton};
  config = engine::Make<ZORSagaMapLookConfigData>(_world, definitions, map.look->path, barrier, map.numLevels);
  config->look = map.look;
  config->badgeLevels = map.badgeLevels;
  config->pictureLevels = map.pictureLevels;
  config->challengeLevels = map.challengeLevels;
  config->UpdateSpecialNodeLocations();

  _screen = ui->InstantiateMultiLayoutUI(screenTemplate);
  _world->Configure(config, map.level,
                    {this,
                     [this](int32_t level) {
                       if (level == this->map().level) Play();
                     }},
                    nullptr);
  _screen->Configure(_world, map.title, map.look->bars, nullptr);
  _screen->SetSagaMapUIButtonCallback({this, &ZORSagaMapPlayer::Play},
                                      {this, [this] { Open((_index + 1) % maps.size()); }});
  _screen->UpdateTimeLeftLabel(0, "Time left 1 d 6 h 24 min 8 s");
  ShowPlayButton();
  ui->ShowView(_screen);
  _world->SetSagaMapLevelMarkerToLevel(std::min(map.level, map.numLevels), false);
  if (map.level < map.cloudLevel) _world->SetCloudLevel(map.cloudLevel);
}

void ZORSagaMapPlayer::Close() {
  ZAVUIManagerBase::instance()->DismissAllViewsImmediately();
}

void ZORSagaMapPlayer::ShowPlayButton() {
  const bool isBlocked = _world->IsLevelBlocked(map().level);
  if (!_screen) return;
  _screen->UpdatePlayButtonText(map().level > map().numLevels ? "Done"
                                : isBlocked                   ? "Open the road"
                                                              : "Play level " + std::to_string(map().level),
                                isBlocked);
}

void ZORSagaMapPlayer::Play() {
  if (map().level > map().numLevels) return;
  if (_world->IsLevelBlocked(map().level)) return _world->UnblockLevel(nullptr);
  Win();
}

// Raises the level and shows the same animations as an event does after a won deal.
void ZORSagaMapPlayer::Win() {
  Map& map = maps[_index];
  const int32_t won = map.level++;
  _world->isUnlockNextLevelTransitionInProgress(true);
  _world->OnDealCompleted(map.level, ZORDateTime::Now() + engine::TimeSpan::FromSeconds(barrierSeconds),
                          barrier->blockerLevel());
  ZAVUIManagerBase::instance()->DisableInput();
  _screen->SetPlayButtonEnabled(false, false, false);
  _world->SetSagaMapToLevel(won);
  _world->SetSagaMapLevelMarkerToLevel(won, false);
  _world->ShowPathToHighestLevelLocked();
  const auto* badge = config->GetBadgeNodeConfigIfAny(won);
  if (!badge) return ShowWay();
  _screen->ShowBadgeEarnedAnimation({.badge = badge->badgeSprite,
                                     .border = badge->borderSprite,
                                     .badgeColor = badge->badgeUnlockedColor,
                                     .borderColor = badge->borderColor},
                                    won == map.numLevels, {this, &ZORSagaMapPlayer::ShowWay});
}

void ZORSagaMapPlayer::ShowWay() {
  _world->TransitionFromLastLevelToCurrentLevel({this, [this] {
                                                   if (_world->GetCloudLevel() == map().level) _world->ClearClouds();
                                                   ZAVUIManagerBase::instance()->EnableInput();
                                                   _screen->SetPlayButtonEnabled(true, true, false);
                                                   ShowPlayButton();
                                                 }});
}

void ZORSagaMapPlayer::Map::Fields(engine::FieldVisitor& fields) {
  fields("title", title);
  fields.Needs("look", look);
  fields("numLevels", numLevels);
  fields("badgeLevels", badgeLevels);
  fields("pictureLevels", pictureLevels);
  fields("challengeLevels", challengeLevels);
  fields("barrierDistance", barrierDistance);
  fields("cloudLevel", cloudLevel);
  fields("level", level);
}

void ZORSagaMapPlayer::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("maps", maps);
  fields("barrierSeconds", barrierSeconds);
  fields.Needs("landTemplate", landTemplate);
  fields.Needs("holidayTemplate", holidayTemplate);
  fields.Needs("screenTemplate", screenTemplate);
  fields.Needs("definitions", definitions);
}

}  // namespace ZOR
