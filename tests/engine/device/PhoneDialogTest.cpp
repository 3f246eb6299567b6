/*
 * Plays the phone's windows for a name and a photo as the player would, from the Java call to the
 * answer that comes back as a message. The fixture starts a game with an empty scene and adds a
 * listener that notes the latest answer. A test opens a window, lets some frames run, types or
 * taps, and runs further frames before it reads the answer. The last test leaves the scene aside
 * and asks the desktop's file program directly.
 */
#include <filesystem>

#include "engine/core/Encoding.h"
#include "engine/device/Input.h"
#include "engine/device/Phone.h"
#include "engine/device/standins/DesktopFiles.h"
#include "engine/render/Texture.h"
#include "engine/scene/Component.h"
#include "engine/scene/Messages.h"
#include "engine/storage/Files.h"
#include "engine/ui/InputField.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"

namespace engine {

// Notes the answers of the phone's windows, which the phone sends to the app root.
class DialogListener : public Component {
 public:
  void OnNicknameDialogConfirmed(const std::string& text) { heard = "name " + text; }
  void OnNicknameDialogCancelled(const std::string& text) { heard = "no name"; }
  void OnImagePickerSucceeded(const std::string& text) { heard = text; }
  void OnImagePickerFailed(const std::string& text) { heard = "no picture"; }
  std::string heard;
};
// The answers arrive under these names, so a new handler needs an entry here too.
ENGINE_MESSAGE(DialogListener, OnNicknameDialogConfirmed)
ENGINE_MESSAGE(DialogListener, OnNicknameDialogCancelled)
ENGINE_MESSAGE(DialogListener, OnImagePickerSucceeded)
ENGINE_MESSAGE(DialogListener, OnImagePickerFailed)

namespace {

const std::string kPackage = "com.kestrine.zavnativeandroidutils.";

class PhoneDialogTest : public FreshGame {
 protected:
  void AskName() {
    // The name travels as Base64 in both directions, so the test encodes what it sends and
    // compares with encoded text.
    JavaClass(kPackage + "ZORNicknameDialog")
        .Call("Show", "Edit name", "Other players see it on the leaderboard.", "Your name", "Cancel", "OK",
              ToBase64("Anna"));
    game.Run(0.1);
  }

  // Members are built in this order, so the game is running before the listener is added to it.
  Game game{"scenes/test/Empty"};
  Ref<DialogListener> app = Add<DialogListener>();
};

TEST_F(PhoneDialogTest, NameIsWrittenAndConfirmed) {
  AskName();
  game.SavePicture("phone-nickname");
  // Typing goes on after the name that was passed in, which gives "Anna B".
  Input::TextTyped(" B");
  game.Run(0.1);
  game.Tap(Scenes::FindObject("Ok"));
  game.Run(0.1);
  EXPECT_EQ(app->heard, "name " + ToBase64("Anna B"));
  EXPECT_FALSE(Scenes::FindObject("Nickname Dialog"));

  AskName();
  Input::KeyPressed(Key::Escape);
  // A single step, because a key counts as pressed for one frame only and a longer run would hide
  // a leak to the game.
  game.Step();
  EXPECT_FALSE(Input::GetKeyDown(Key::Escape));  // the key reaches the phone's window, not the game
  game.Run(0.1);
  EXPECT_EQ(app->heard, "no name");
}

TEST_F(PhoneDialogTest, PhotoIsChosenAndMadeSmaller) {
  std::filesystem::create_directories(Folders::Pictures() + "/2025");
  const std::string photo = Folders::Pictures() + "/2025/photo.png";
  const auto texture = Texture::Create(600, 400);
  texture->Fill({1, 0.5f, 0, 1});
  ReplaceFile(photo, texture->EncodeToPng());
  // A file that only has a picture's ending must not upset the list.
  ReplaceFile(Folders::Pictures() + "/broken.jpg", "no picture");

  JavaClass(kPackage + "ZORImagePicker").Call("Show", "Choose a photo", 300, "preview.png");
  // The phone works on threads of its own. Settle waits for them, and the frames after it let the
  // window show the result.
  Phone::Settle();
  game.Run(0.2);
  game.SavePicture("phone-photos");
  game.Tap(Scenes::FindObject("Photo(Clone)"));
  Phone::Settle();
  game.Run(0.1);
  const std::string preview = Folders::Cache() + "/preview.png";
  EXPECT_EQ(app->heard, photo + ",-," + preview);
  // 300 limits the longer side: 600 by 400 is halved, so the shape is kept.
  EXPECT_EQ(Texture::FromFile(preview)->size(), glm::vec2(300, 200));
}

// A script replaces the program that opens the desktop's file window.
TEST_F(PhoneDialogTest, ADesktopIsAskedForAPhoto) {
  // An answer with text is the chosen file, an empty one means that the player chose nothing, and
  // none at all means that the program could not ask. The first script returns its own arguments,
  // which shows the title and that the folder gets a closing slash.
  const struct {
    const char* script;
    std::optional<std::string> answer;
  } cases[] = {
      {"echo \"$2 $3\"", "--title=Choose a photo --filename=/photos/"},
      {"exit 1", ""},
      {"exit 5", std::nullopt},  // the program found no display
  };
  const std::string path = std::getenv("PATH");
  // With only this folder in the path, a real zenity on the machine cannot be found. The scripts
  // still run, as they name their shell in full and use only its built-in commands.
  setenv("PATH", root.c_str(), 1);
  for (const auto& one : cases) {
    ReplaceFile(root + "/zenity", std::string("#!/bin/sh\n") + one.script + "\n");
    std::filesystem::permissions(root + "/zenity", std::filesystem::perms::owner_all);
    EXPECT_EQ(AskDesktopForPicture("Choose a photo", "/photos"), one.answer) << one.script;
  }
  std::filesystem::remove(root + "/zenity");
  EXPECT_EQ(AskDesktopForPicture("Choose a photo", "/photos"), std::nullopt);
  setenv("PATH", path.c_str(), 1);
}

}  // namespace
}  // namespace engine
