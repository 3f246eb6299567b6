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

// Something that takes the place of the tip on the loading screen, and may keep it up for a while.
class ZORLoadingViewBase : public engine::Component {
 public:
  // Call this on a template. Answers its copy on the screen, or none when there is nothing to show.
  virtual engine::Ref<ZORLoadingViewBase> ShowView(engine::Ref<engine::Transform> parent) = 0;
  virtual bool ShouldDismissView() const = 0;
};

class ZORLoadingScreenConfig final : public engine::Definition {
 public:
  bool UseDefaultTip() const { return useDefaultTip; }
  const std::string& DefaultTip() const { return defaultTip; }
  // The game loads while the window stands still, so it is better to draw the screen before.
  bool ShouldRenderFrameBeforeLoadingMainScene() const { return renderFrameBeforeLoadingMainScene; }

  // What the first launch decodes ahead. Later launches decode what the launch before them has shown.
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
