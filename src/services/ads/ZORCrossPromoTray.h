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

// A panel with buttons for other games that slides in and out.
class ZORCrossPromoTray : public engine::Component {
 public:
  // closeAll closes all trays of the owner. It is called when the player taps outside the tray.
  virtual void Init(const engine::Callback<>& closeAll);
  // Opens or closes the tray. A moving tray turns back.
  void ToggleCrossPromoTray(float seconds);
  void ForceCrossPromoTrayClosed();
  void SetTrayOpenPosition(float x, float y);
  bool IsTrayOpen() const { return opened || tweening; }    // also true while the tray moves
  bool IsTrayClosed() const { return opened == tweening; }  // also true while the tray closes
  bool IsCrossPromoTrayReady() const;                       // whether there is a game to show
  bool IsScreenPointOnTray(glm::vec2 screenPoint) const;
  engine::Ref<engine::RectTransform> GetBlockingUIRectTransform() const;
  glm::vec2 GetTrayImageIconSize() const;
  void DoUpdate(ZORTimeVals timeVals);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual void OnTrayWillOpen() {}
  virtual void OnTrayOpen() {}
  virtual void OnTrayClose() {}
  // Report that the player has seen the tray, and which games were visible.
  virtual void TriggerOpenImpression();
  virtual void TriggerImpressionsOnVisibleButtons();

  std::vector<engine::Ref<ZORCrossPromoButton>> crossPromoButtons;
  engine::Ref<engine::SceneObject> trayContentContainer;  // inactive while the tray is closed

 private:
  void TweenFinished();

  engine::Ref<engine::RectTransform> trayContentRect;  // the area in which taps belong to the tray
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
