#pragma once

#include "engine/assets/Assets.h"
#include "engine/device/Input.h"
#include "engine/scene/Component.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scenes.h"

namespace engine {

// A dialog that a phone would show over the game. While it is open, the back key cancels it.
class PhoneDialog : public Component {
 protected:
  template <class T>
  static Ref<T> Open(const char* templatePath) {
    return Instantiate(Assets::LoadTemplate(templatePath))->GetComponent<T>();
  }
  // Called when the player cancels. Derived classes tell the app.
  virtual void Cancel() = 0;
  void Close() { object()->Destroy(); }

  void OnEnable() override { Input::backKeyTaker({this, &PhoneDialog::Cancel}); }
  void OnDisable() override { Input::backKeyTaker({}); }
};

}  // namespace engine
