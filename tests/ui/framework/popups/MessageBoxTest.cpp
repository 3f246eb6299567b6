#include "ui/framework/popups/ZORMessageBoxController.h"

#include "engine/core/Format.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Toggle.h"
#include "harness/ScreenGame.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxElements.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {
namespace {

using Box = engine::Ref<ZORMessageBoxController>;

struct Kind {
  const char* name;
  void (*fill)(ZORMessageBoxController& box);
};
std::string Text(LocKey::ZOR key) {
  return ZORLocalization::GetTranslatedValue(key);
}
constexpr Kind kKinds[] = {
    {"offline",
     [](ZORMessageBoxController& box) {
       box.SetMainText(Text(LocKey::ZOR::NONET2))
           .SetImage("Message Box Images/Img_Popup_Icon_MessageBox_Wifi_")
           .SetButton1(Text(LocKey::ZOR::OK))
           .SetButton2Active(false);
     }},
    {"choice",
     [](ZORMessageBoxController& box) {
       box.SetTitle(Text(LocKey::ZOR::DEAL_IN_PROGRESS_TITLE))
           .SetMainText(Text(LocKey::ZOR::DEAL_IN_PROGRESS_MESSAGE))
           .SetImage("Message Box Images/Img_Popup_Icon_MessageBox_Warning_")
           .SetButton1(Text(LocKey::ZOR::CANCEL), nullptr, ZORMessageBoxButtonColor::Grey)
           .SetButton2(Text(LocKey::ZOR::NEW_DEAL));
     }},
    {"everything",
     [](ZORMessageBoxController& box) {
       const std::string text = Text(LocKey::ZOR::NONET2);
       box.SetMainText(text + " " + text + " " + text)
           .SetImage("Message Box Images/img_messagebox_icon_purple_crowns")
           .GodRaysEnabled(true)
           .SetSecondaryText(Text(LocKey::ZOR::DONE), text)
           .SetCheckBox(Text(LocKey::ZOR::DONE), true)
           .SetTextLink(Text(LocKey::ZOR::SETTINGS), nullptr)
           .SetButton1(Text(LocKey::ZOR::CANCEL), nullptr, ZORMessageBoxButtonColor::Red)
           .SetButton2(Text(LocKey::ZOR::NEW_DEAL), nullptr, ZORMessageBoxButtonColor::Green);
     }},
    {"input",
     [](ZORMessageBoxController& box) {
       box.SetBlueTheme(true)
           .SetMainText(Text(LocKey::ZOR::NONET2))
           .SetInputFieldActive(true)
           .SetInputFieldText("12345")
           .SetInputErrorText(Text(LocKey::ZOR::NONET2))
           .SetButton1(Text(LocKey::ZOR::CANCEL), nullptr, ZORMessageBoxButtonColor::Grey)
           .SetButton2(Text(LocKey::ZOR::NEW_DEAL));
     }},
};

TEST(MessageBoxTest, LooksRightEverywhere) {
  OnEveryScreen([&](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language);
    for (const Kind& kind : kKinds) {
      const Box box = game.ui()->CreateMessageBox();
      kind.fill(*box);
      game.ui()->ShowMessageBox(box);
      game.Settle();
      game.Check(std::string("box ") + kind.name);
      game.ui()->DismissAllViewsImmediately();
    }
  });
}

TEST(MessageBoxTest, APressDismissesThenActs) {
  ScreenGame game;
  std::string log;
  const auto note = [&log](const std::string& what) { return engine::Callback<>([&log, what] { log += what + " "; }); };
  const Box box = game.ui()->CreateMessageBox();
  box->SetButton1("No", note("wrong"))
      .SetButton1("No", note("no"))  // replaces the first action of this button
      .SetButton2("Yes", note("yes"))
      .SetDismissOnButton2Click(false)
      .SetTextLink("Why?", note("link"))
      .SetDismissOnTextLinkClick(false)
      .SetCancelAction(note("cancelled"))
      .SetOnDismissedAction(note("going"))
      .SetOnDismissedCompleteAction(note("gone"));
  game.ui()->ShowMessageBox(box);
  game.Settle();
  game.Tap(game.Find("Button2"));
  game.Tap(game.Find("Link"));
  EXPECT_EQ(std::exchange(log, {}), "yes link ");
  game.Tap(game.Find("Button1"));
  EXPECT_EQ(std::exchange(log, {}), "going no ");
  EXPECT_TRUE(box);
  game.Settle();
  EXPECT_EQ(log, "gone ");
  EXPECT_FALSE(box);
}

TEST(MessageBoxTest, TheBackKeyCancelsWhatMayBeCancelled) {
  ScreenGame game;
  std::string log;
  const Box box = game.ui()->CreateMessageBox();
  box->SetCancelable(false).SetButton1("OK", engine::Callback<>([&] { log += "button "; }));
  box->SetCancelAction(engine::Callback<>([&] { log += "cancelled "; }));
  game.ui()->ShowMessageBox(box);
  game.Settle();
  EXPECT_TRUE(game.ui()->OnAndroidBackButtonPressed());
  EXPECT_TRUE(game.ui()->IsViewDisplayed(box));
  box->SetCancelable(true);
  EXPECT_TRUE(game.ui()->OnAndroidBackButtonPressed());
  EXPECT_FALSE(game.ui()->IsViewDisplayed(box));
  EXPECT_EQ(log, "cancelled ");

  // When the only button of a message box has an action, the back key runs this action too.
  game.Settle();
  game.ui()->ShowNetworkNotAvailableMessageBox(engine::Callback<>([&] { log += "retry "; }));
  game.Settle();
  game.ui()->OnAndroidBackButtonPressed();
  EXPECT_EQ(log, "cancelled retry ");
}

TEST(MessageBoxTest, TurningTheDeviceLosesNothing) {
  ScreenGame game;
  std::string written;
  const Box box = game.ui()->CreateMessageBox();
  box->SetMainText("Your name").SetCheckBox("Tell others", false).SetInputFieldActive(true);
  box->SetInputField(engine::ContentType::Standard,
                     engine::Callback<const std::string&>([&](const std::string& text) { written = text; }));
  game.ui()->ShowMessageBox(box);
  game.Settle();
  game.Tap(game.Find("CheckBox"));
  box->currentlyDisplayedElement()->inputField->text("Ada");
  const auto before = box->currentlyDisplayedElement();

  engine::Screen::Turn(engine::ScreenOrientation::LandscapeLeft);
  game.Settle();
  EXPECT_NE(box->currentlyDisplayedElement(), before);
  EXPECT_FALSE(before->object()->isActive());
  EXPECT_TRUE(box->currentlyDisplayedElement()->checkBoxToggle->isOn());
  EXPECT_TRUE(box->IsChecked());
  EXPECT_EQ(box->GetInputFieldText(), "Ada");
  EXPECT_EQ(written, "Ada");
}

// Describes each button by its text, picture and text colour, and by how high the text stands.
std::string LooksOfButtons(const Box& box) {
  std::string looks;
  const auto elements = box->currentlyDisplayedElement();
  for (const auto& button : {elements->button1, elements->button2}) {
    const auto picture = button->GetComponent<engine::Image>()->sprite();
    looks += engine::Format("{0}: {1} {2} {3}; ", button->label->text(), picture ? picture->name() : "none",
                            button->label->color().ToText(), button->label->rectTransform()->anchoredPosition().y);
  }
  return looks;
}

TEST(MessageBoxTest, ButtonsKeepTheirLooksWhenTheDeviceTurns) {
  using Color = ZORMessageBoxButtonColor;
  constexpr Color kColors[] = {Color::Blue, Color::Green, Color::Red, Color::Grey, Color::Gold};
  constexpr auto kUpright = engine::ScreenOrientation::Portrait, kLying = engine::ScreenOrientation::LandscapeLeft;
  for (const auto& shape : {kScreenShapes[0], kScreenShapes[5]}) {
    ScreenGame game(shape);
    const bool beginsUpright = shape.width < shape.height;
    for (const Color first : kColors) {
      for (const Color second : kColors) {
        const Box box = game.ui()->CreateMessageBox();
        box->SetMainText("Sure?").SetButton1("No", nullptr, first).SetButton2("Yes", nullptr, second);
        game.ui()->ShowMessageBox(box);
        game.Settle();
        const std::string looks = LooksOfButtons(box);
        engine::Screen::Turn(beginsUpright ? kLying : kUpright);
        game.Settle();
        EXPECT_EQ(LooksOfButtons(box), looks);
        engine::Screen::Turn(beginsUpright ? kUpright : kLying);
        game.Settle();
        EXPECT_EQ(LooksOfButtons(box), looks);
        game.ui()->DismissAllViewsImmediately();
      }
    }
  }
}

TEST(MessageBoxTest, LongTextsGetSmallerLetters) {
  ScreenGame game(kScreenShapes[3]);
  const Box box = game.ui()->CreateMessageBox();
  std::string text;
  for (int i = 0; i < 18; ++i) text += "Many words need much room. ";
  box->SetMainText(text).SetButton1("OK").SetButton2Active(false);
  game.ui()->ShowMessageBox(box);
  game.Settle();
  game.Check("long text");
}

TEST(MessageBoxTest, LinksInTheTextAreTapped) {
  ScreenGame game;
  std::string log;
  const Box box = game.ui()->CreateMessageBox();
  box->SetMainText("<link=terms>Terms</link>").EnableTouchOnTextLinks({{"terms", engine::Callback<>([&] {
                                                                          log += "terms ";
                                                                        })}});
  game.ui()->ShowMessageBox(box);
  game.Settle();
  game.Tap(game.Find("Text"));
  EXPECT_EQ(log, "terms ");
}

TEST(MessageBoxTest, PicturesAreScaledFromTheirCurrentSize) {
  ScreenGame game;
  const Box box = game.ui()->CreateMessageBox();
  box->ChangeImageSize(true);
  const auto& elements = box->GetInstancedLayouts();
  const auto sizeOf = [](const ZORMessageBoxElements& element) { return element.GetMainImageSize(); };
  // The template's image is 420 units high. It is scaled by 1.3 in portrait and by 0.7 in landscape, and is twice as
  // wide as high.
  for (const auto& element : elements) {
    const bool lies = element->layoutType().orientation == ZORLayoutOrientations::Landscape;
    EXPECT_NEAR(sizeOf(*element).x, lies ? 588.0f : 1092.0f, 0.1f);
    EXPECT_NEAR(sizeOf(*element).y, lies ? 294.0f : 546.0f, 0.1f);
  }
  box->SetImage("no such picture");
  EXPECT_FALSE(box->currentlyDisplayedElement()->mainImage->object()->isActive());
}

}  // namespace
}  // namespace ZOR
