#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <string>

#include "engine/scene/Component.h"
#include "ui/manager/badges/ZORButtonBadgeOptions.h"

namespace engine {
class Label;
class SceneObject;
}  // namespace engine

namespace ZOR {

class ZORBadgeOptions;

// The small mark with a number or a star that draws the eye to a button. Whoever badges something does so again
// whenever it is shown anew: badges aren't saved.
class ZORBadge : public engine::Component {
 public:
  using Location = ZORBadgeLocation;
  enum class IconType : int32_t { None = 0, Star = 1 };

  static constexpr const char* DEFAULT_BADGE_TEXT = "1";
  static constexpr const char* BADGE_PREFAB_RESOURCE_PATH =
      "Prefabs/_VX/ZOR_ui_vx_notification_badge/ZOR_ui_vx_notification_badge";
  // For buttons that play a video.
  static constexpr const char* BADGE_RV_PREFAB_RESOURCE_PATH = "Prefabs/_VX/ZOR_ui_vx_badge/ZOR_ui_vx_badge_rv";
  // As wide as its text.
  static constexpr const char* BADGE_RESIZING_PREFAB_RESOURCE_PATH =
      "Prefabs/_VX/ZOR_badge_resizing/ZOR_badge_resizing";

  // Takes the place of one that is there, and fades in. It is a bare dot without the default text. An empty path stands
  // for the usual template.
  static engine::Ref<ZORBadge> Attach(const engine::Ref<engine::Component>& target, bool useDefaultText = true,
                                      const std::string& badgeResourcePath = {});
  static void Remove(const engine::Ref<engine::Component>& target);

  void SetContent(const std::string& text);
  void SetContent(IconType iconType);
  void RemoveContent();
  void SetDisplayedIcon(IconType iconType);

  // On a corner, an edge or the middle of the object that has the badge.
  void SetPosition(Location location, PivotPreset pivot, glm::vec2 offset);
  // On a corner, an edge or the middle of a text: at the size that it has, or at the one that it would like to have.
  void SetPosition(const engine::Label& label, Location location, PivotPreset pivot, glm::vec2 offset);
  void SetPositionWithPreferredValues(const engine::Label& label, Location location, PivotPreset pivot,
                                      glm::vec2 offset);
  void SetScale(float scale);
  void ApplyOptions(const ZORBadgeOptions& options);

  static AnchorPreset GetAnchorPresetForLocation(Location location);
  // From the middle, 1 to the right and upwards.
  static glm::vec2 GetOffsetFactorForLocation(Location location);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void SetPosition(const engine::Label& label, glm::vec2 textSize, Location location, PivotPreset pivot,
                   glm::vec2 offset);

  engine::Ref<engine::Label> textComponent;
  engine::Ref<engine::SceneObject> starIcon;
};

}  // namespace ZOR
