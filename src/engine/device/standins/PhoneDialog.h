#pragma once

#include "engine/assets/Assets.h"
#include "engine/device/Input.h"
#include "engine/scene/Component.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scenes.h"

namespace engine {

// A window that the phone itself lays over the game. While it is open it has the back key.
class PhoneDialog : public Component {
 protected:
  template <class T>
  static Ref<T> Open(const char* templatePath) {
    return Instantiate(Assets::LoadTemplate(templatePath))->GetComponent<T>();
  }
  // The player wants none of it. Derived classes tell the app.
  virtual void Cancel() = 0;
  void Close() { object()->Destroy(); }

  void OnEnable() override { Input::backKeyTaker({this, &PhoneDialog::Cancel}); }
  void OnDisable() override { Input::backKeyTaker({}); }
};

}  // namespace engine
