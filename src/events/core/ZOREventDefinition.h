#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"
#include "engine/render/Sprite.h"
#include "foundation/ZORAssetBundleResource.h"
#include "ui/framework/localisation/LocString.h"

namespace ZOR {

class ZOREventRewardsStatus;
class ZORObjectiveHeaderTheme;

// The colours of an event's card in the hub. The card is made of three sheets of paper, listed here from back to front.
struct ZOREventHubWidgetThemeDefinition {
  engine::Color backgroundColor{0.0f, 0.0f, 0.0f, 1.0f};
  engine::Color headerColor{0.0f, 0.0f, 0.0f, 1.0f};
  engine::Color footerColor{0.0f, 0.0f, 0.0f, 1.0f};

  void Fields(engine::FieldVisitor& fields);
};

// How the badge of an event is drawn. The border may be missing.
struct ZOREventBadgeLook {
  std::shared_ptr<engine::Sprite> badge;
  std::shared_ptr<engine::Sprite> border;
  engine::Color badgeColor{1.0f, 1.0f, 1.0f, 1.0f};
  engine::Color borderColor{1.0f, 1.0f, 1.0f, 1.0f};
  float badgeScale = 1.0f;
  float borderScale = 1.0f;
  bool gleamsWhenWon = false;
  std::string year;  // written on the badge unless empty
};

// The name, pictures and colours of an event that returns each year in the same week. Saved games refer to the
// definition by its id, so an id is never used for another event.
class ZOREventDefinitionSO : public engine::Definition {
 public:
  int32_t definitionId() const { return _definitionId; }
  // True for an event that is never held again. Customer support can still give back its badge.
  virtual bool badgeCollectionOnly() const { return false; }
  virtual LocString GetEventName() const { return eventName; }
  virtual ZOREventHubWidgetThemeDefinition GetEventHubTheme() const { return eventHubTheme; }
  // The look of the header that shows a deal's objective. Missing when the event has the usual look of its kind.
  const engine::Ref<ZORObjectiveHeaderTheme>& GetHeaderTheme() const { return headerTheme; }

  // The event's pictures. Each is loaded when it is first shown, since hundreds of definitions are read at each start.
  std::shared_ptr<engine::Sprite> eventHubIcon() const { return GetPicture("hub"); }
  std::shared_ptr<engine::Sprite> playfieldButtonIcon() const { return GetPicture("button"); }
  std::shared_ptr<engine::Sprite> eventPromptIcon() const { return GetPicture("prompt"); }
  std::shared_ptr<engine::Sprite> badgeSprite() const { return GetPicture("badge"); }
  virtual std::shared_ptr<engine::Sprite> GetPicture(std::string_view use) const;

  virtual ZOREventBadgeLook GetBadgeLook(const ZOREventRewardsStatus& status) const;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // The folder with the pictures of this kind of event, such as "Jigsaw". It usually lies in the folder "Events".
  virtual std::string pictureFolder() const = 0;
  const std::string& motif() const { return _motif; }

  int32_t _definitionId = 0;

 private:
  LocString eventName;
  std::string _motif;
  ZOREventHubWidgetThemeDefinition eventHubTheme;
  engine::Ref<ZORObjectiveHeaderTheme> headerTheme;
  mutable std::map<std::string, ZORAssetBundleResource<engine::Sprite>, std::less<>> pictures;
};

// All events of one kind, in the order of the weeks of a year.
class ZOREventDefinitionCollectionSO : public engine::Definition {
 public:
  using Definitions = std::vector<engine::Ref<ZOREventDefinitionSO>>;

  ZOREventDefinitionCollectionSO() = default;
  explicit ZOREventDefinitionCollectionSO(Definitions definitions) : eventDefinitions(std::move(definitions)) {}

  const Definitions& GetEventDefinitions() const { return eventDefinitions; }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  Definitions eventDefinitions;
};

}  // namespace ZOR
