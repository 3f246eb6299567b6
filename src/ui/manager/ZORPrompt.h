#pragma once

#include <string>

#include "ui/framework/localisation/LocString.h"
#include "ui/framework/popups/ZORMessageBoxButtonStyleData.h"

namespace ZOR {

// Describes a message box. Most prompts of the game are defined in this way:
//
//   const ZORPrompt kQuit{.title = LocKey::ZOR::QUIT, .text = LocKey::ZOR::QUIT_POPUP_BODY,
//                         .button1 = {LocKey::ZOR::QUIT}, .button2 = {LocKey::ZOR::CANCEL, ButtonColor::Grey}};
//   ShowPrompt(kQuit, {this, &ZAVUIManager::Quit});
struct ZORPrompt {
  struct Button {
    LocString label;  // without a label, the box doesn't have this button
    ZORMessageBoxButtonColor color = ZORMessageBoxButtonColor::Blue;
    std::string clickName;  // reported to analytics when the button is pressed; empty for no report
  };

  LocString title;  // by default the app's name
  LocString text;
  std::string image;  // path of a picture, such as "Message Box Images/Img_Popup_Icon_MessageBox_Wifi_"
  Button button1;
  Button button2;
  std::string popupName;  // reported to analytics when the box is shown; empty for no report
};

}  // namespace ZOR
