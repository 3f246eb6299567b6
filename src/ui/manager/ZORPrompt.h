#pragma once

#include <string>

#include "ui/framework/localisation/LocString.h"
#include "ui/framework/popups/ZORMessageBoxButtonStyleData.h"

namespace ZOR {

// A message box as data. Most prompts of the game are a row of this and what their buttons do:
//
//   const ZORPrompt kQuit{.title = LocKey::ZOR::QUIT, .text = LocKey::ZOR::QUIT_POPUP_BODY,
//                         .button1 = {LocKey::ZOR::QUIT}, .button2 = {LocKey::ZOR::CANCEL, ButtonColor::Grey}};
//   ShowPrompt(kQuit, {this, &ZAVUIManager::Quit});
struct ZORPrompt {
  struct Button {
    LocString label;  // without one the box lacks the button
    ZORMessageBoxButtonColor color = ZORMessageBoxButtonColor::Blue;
    std::string clickName;  // what analytics hear of a press; without one they don't
  };

  LocString title;  // without one it is the app's name
  LocString text;
  std::string image;  // such as "Message Box Images/Img_Popup_Icon_MessageBox_Wifi_"
  Button button1;
  Button button2;
  std::string popupName;  // for analytics
};

}  // namespace ZOR
