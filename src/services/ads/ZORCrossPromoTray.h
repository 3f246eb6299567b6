#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "foundation/ZORTimeVals.h"

namespace engine {
class RectTransform;
class SceneObject;
}  // namespace engine

namespace ZOR {

class ZORCrossPromoButton;
class ZORTweenerBase;

// A panel of other games that slides out. This plain kind shows all of them at once.
class ZORCrossPromoTray : public engine::Component {
 public:
  // The callback closes all trays of the owner: players who tap beside one want that.
  virtual void Init(const engine::Callback<>& closeAll);
  // Turns round where it is when it is still moving.
  void ToggleCrossPromoTray(float seconds);
  void ForceCrossPromoTrayClosed();
  void SetTrayOpenPosition(float x, float y);
  bool IsTrayOpen() const { return opened || tweening; }    // or moving
  bool IsTrayClosed() const { return opened == tweening; }  // or about to be
  bool IsCrossPromoTrayReady() const;                       // has a game to show
  bool IsScreenPointOnTray(glm::vec2 screenPoint) const;
  engine::Ref<engine::RectTransform> GetBlockingUIRectTransform() const;
  glm::vec2 GetTrayImageIconSize() const;
  void DoUpdate(ZORTimeVals timeVals);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual void OnTrayWillOpen() {}
  virtual void OnTrayOpen() {}
  virtual void OnTrayClose() {}
  // Tells that players see the tray, and which games they see in it.
  virtual void TriggerOpenImpression();
  virtual void TriggerImpressionsOnVisibleButtons();

  std::vector<engine::Ref<ZORCrossPromoButton>> crossPromoButtons;
  engine::Ref<engine::SceneObject> trayContentContainer;  // only active while it can be seen

 private:
  void TweenFinished();

  engine::Ref<engine::RectTransform> trayContentRect;  // a tap in it is on the tray
  glm::vec2 closedPosition{0.0f};
  glm::vec3 openedPosition{0.0f};
  bool fadeInAndOut = true;

  bool opened = true;
  bool tweening = false;
  std::vector<std::shared_ptr<ZORTweenerBase>> trayTweeners;
  bool startedTouchInTray = false;
  engine::Callback<> forceAllCrossPromoTraysClosed;
};

}  // namespace ZOR
