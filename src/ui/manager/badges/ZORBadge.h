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

// A small mark with a number or a star that draws attention to a button. Badges aren't saved: whoever shows a button
// again must add its badge again.
class ZORBadge : public engine::Component {
 public:
  using Location = ZORBadgeLocation;
  enum class IconType : int32_t { None = 0, Star = 1 };

  static constexpr const char* DEFAULT_BADGE_TEXT = "1";
  static constexpr const char* BADGE_PREFAB_RESOURCE_PATH =
      "Prefabs/_VX/ZOR_ui_vx_notification_badge/ZOR_ui_vx_notification_badge";
  // For buttons that play a video ad.
  static constexpr const char* BADGE_RV_PREFAB_RESOURCE_PATH = "Prefabs/_VX/ZOR_ui_vx_badge/ZOR_ui_vx_badge_rv";
  // A badge whose width follows its text.
  static constexpr const char* BADGE_RESIZING_PREFAB_RESOURCE_PATH =
      "Prefabs/_VX/ZOR_badge_resizing/ZOR_badge_resizing";

  // Adds a badge, which replaces an earlier one. Without the default text, the badge is a small dot. An empty path
  // means the usual template.
  static engine::Ref<ZORBadge> Attach(const engine::Ref<engine::Component>& target, bool useDefaultText = true,
                                      const std::string& badgeResourcePath = {});
  static void Remove(const engine::Ref<engine::Component>& target);

  void SetContent(const std::string& text);
  void SetContent(IconType iconType);
  void RemoveContent();
  void SetDisplayedIcon(IconType iconType);

  // Moves the badge to a corner, an edge or the middle of its parent.
  void SetPosition(Location location, PivotPreset pivot, glm::vec2 offset);
  // Move the badge to a corner, an edge or the middle of a label's text. The second function uses the size that the
  // text would have without a limit.
  void SetPosition(const engine::Label& label, Location location, PivotPreset pivot, glm::vec2 offset);
  void SetPositionWithPreferredValues(const engine::Label& label, Location location, PivotPreset pivot,
                                      glm::vec2 offset);
  void SetScale(float scale);
  void ApplyOptions(const ZORBadgeOptions& options);

  static AnchorPreset GetAnchorPresetForLocation(Location location);
  // The direction from the middle to the location: x and y are -1, 0 or 1.
  static glm::vec2 GetOffsetFactorForLocation(Location location);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void SetPosition(const engine::Label& label, glm::vec2 textSize, Location location, PivotPreset pivot,
                   glm::vec2 offset);

  engine::Ref<engine::Label> textComponent;
  engine::Ref<engine::SceneObject> starIcon;
};

}  // namespace ZOR
