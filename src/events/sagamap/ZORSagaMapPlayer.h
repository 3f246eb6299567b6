#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace ZOR {

class ZOREventsHubSagaMapDefinitions;
class ZOREventsHubSagaMapScreenController;
class ZOREventsHubSagaMapWorldSpaceController;
class ZORSagaMapBlockerDefinition;
class ZORSagaMapLook;
class ZORSagaMapLookConfigData;

// Shows maps without an event, for people who design maps. The play button wins the next level, or opens the barrier
// before it. The home button leads to the next map.
//
//   ./play scenes/test/Maps
class ZORSagaMapPlayer final : public engine::Component {
 public:
  struct Map {
    std::string title;
    engine::Ref<ZORSagaMapLook> look;
    int32_t numLevels = 30;
    std::vector<int32_t> badgeLevels;
    std::vector<int32_t> pictureLevels;
    std::vector<int32_t> challengeLevels;
    int32_t barrierDistance = 0;
    int32_t cloudLevel = -1;  // the clouds part when the player reaches this level
    int32_t level = 1;        // the level that the player has reached
    void Fields(engine::FieldVisitor& fields);
  };
  std::vector<Map> maps;
  float barrierSeconds = 60.0f;

  void Open(size_t map);
  void Close();
  void Win();
  const Map& map() const { return maps[_index]; }
  engine::Ref<ZOREventsHubSagaMapWorldSpaceController> world() const { return _world; }
  engine::Ref<ZOREventsHubSagaMapScreenController> screen() const { return _screen; }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnFrame() override;

 private:
  void Play();
  void ShowWay();
  void ShowPlayButton();

  // Set in the scene.
  engine::Ref<ZOREventsHubSagaMapWorldSpaceController> landTemplate;
  engine::Ref<ZOREventsHubSagaMapWorldSpaceController> holidayTemplate;
  engine::Ref<ZOREventsHubSagaMapScreenController> screenTemplate;
  engine::Ref<ZOREventsHubSagaMapDefinitions> definitions;

  size_t _index = 0;
  engine::Ref<ZOREventsHubSagaMapWorldSpaceController> _world;
  engine::Ref<ZOREventsHubSagaMapScreenController> _screen;
  std::shared_ptr<ZORSagaMapLookConfigData> config;
  std::shared_ptr<ZORSagaMapBlockerDefinition> barrier;
  float waited = 0.0f;
};

}  // namespace ZOR
