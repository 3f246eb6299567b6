#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Texture;
}

namespace ZOR {

class ZORLayout;

// A view that replaces the tip on the loading screen. The loading screen stays until ShouldDismissView returns true.
// This game doesn't use the class.
class ZORLoadingViewBase : public engine::Component {
 public:
  // Puts a copy of this view below `parent`. Returns the copy, or null when there is nothing to show.
  virtual engine::Ref<ZORLoadingViewBase> ShowView(engine::Ref<engine::Transform> parent) = 0;
  virtual bool ShouldDismissView() const = 0;
};

class ZORLoadingScreenConfig final : public engine::Definition {
 public:
  bool UseDefaultTip() const { return useDefaultTip; }
  const std::string& DefaultTip() const { return defaultTip; }
  // Whether to draw the loading screen once before the game loads. Nothing can be drawn while the game loads.
  bool ShouldRenderFrameBeforeLoadingMainScene() const { return renderFrameBeforeLoadingMainScene; }

  // The pictures that the game decodes at its first launch, before they are needed. Each later launch decodes the
  // pictures that were shown at the launch before.
  const std::vector<std::shared_ptr<engine::Texture>>& pictures() const { return _pictures; }

  engine::Ref<ZORLoadingViewBase> ShowLoadingView(const ZORLayout& currentLayout,
                                                  engine::Ref<engine::Transform> parent) const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool useDefaultTip = false;
  std::string defaultTip;
  bool renderFrameBeforeLoadingMainScene = false;
  engine::Ref<ZORLoadingViewBase> phoneLoadingView;
  engine::Ref<ZORLoadingViewBase> tabletLoadingView;
  std::vector<std::shared_ptr<engine::Texture>> _pictures;
};

}  // namespace ZOR
