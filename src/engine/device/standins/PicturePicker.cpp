// Stands in for the phone's dialog in which the player chooses one of the newest photos. A desktop has a dialog of its
// own for this.

#include <atomic>
#include <thread>

#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/device/standins/DesktopFiles.h"
#include "engine/device/standins/PhoneDialog.h"
#include "engine/device/standins/PictureFiles.h"
#include "engine/render/Texture.h"
#include "engine/scene/Frame.h"
#include "engine/scene/RectTransform.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

namespace engine {

using picture_files::Picture;

// On a desktop, Show first tries the desktop's own dialog on a separate thread, and opens this one
// only when there is none. OnWake then starts a search, whose photos reach Add one at a time.
// Choosing a photo leads to Answer, and cancelling leads to SayNone. Either way the app gets a
// message that the picker succeeded or failed.
class PicturePicker final : public PhoneDialog {
 public:
  static JavaValue Show(const JavaCall& call) {
    // The arguments are the title, the longest side of the smaller copy and the file name of that
    // copy, which goes into the cache folder.
    const Wish wish{call.Argument<std::string>(0), call.Argument<int32_t>(1),
                    Folders::Cache() + "/" + call.Argument<std::string>(2)};
    if (!Device::facts().hasDesktop) {
      Open(wish);
      return nullptr;
    }
    // The thread is detached and outlives this call, so it holds copies of the wish and the
    // folder.
    std::thread([wish, folder = Folders::Pictures()] {
      const auto path = AskDesktopForPicture(wish.title, folder);
      // None means that no dialog could be shown, so this one has to open, and that must happen on
      // the main thread. An empty path means that the player cancelled.
      if (!path) return Frame::OnMainThread(Callback<>([wish] { Open(wish); }));
      path->empty() ? SayNone() : Answer(*path, wish);
    }).detach();
    return nullptr;
  }

  void Fields(FieldVisitor& fields) override {
    Component::Fields(fields);
    fields("title", _title);
    fields("close", _close);
    fields("photos", _photos);
    fields("photo", _photo);
    fields("folder", _folder);
  }

 protected:
  void OnWake() override {
    _close->onClick += {this, &PicturePicker::Cancel};
    _folder->text(Folders::Pictures());
    const Callback<std::string, Picture> found(this, &PicturePicker::Add);
    // The thread shares the flag _closed through its own pointer, so it can still read it after
    // the dialog is gone.
    Phone::OnOwnThread([found, folder = Folders::Pictures(), closed = _closed] {
      constexpr size_t kMost = 90;
      constexpr int kSide = 320;
      for (const std::string& path : picture_files::FindNewest(folder, kMost)) {
        // Looked at before each photo, so closing the dialog saves reading the rest of up to 90
        // photos.
        if (*closed) return;
        // The photo is read while the lambda is being made, which is still on this thread. Only
        // the call of Add waits for the main thread.
        Frame::OnMainThread(
            Callback<>([found, path, photo = picture_files::Read(path, kSide)] { found(path, photo); }));
      }
    });
  }
  // Runs however the dialog is closed, and ends the search.
  void OnDestroyed() override { *_closed = true; }
  void Cancel() override {
    SayNone();
    Close();
  }

 private:
  struct Wish {
    std::string title;
    int32_t longestSide = 4096;
    std::string preview;  // the path of the smaller copy
  };

  // The wish is kept in the dialog because Choose needs it later, when the call from the app is
  // long over.
  static void Open(const Wish& wish) {
    const Ref<PicturePicker> picker = PhoneDialog::Open<PicturePicker>("phone/PicturePicker");
    picker->_title->text(wish.title);
    picker->_wish = wish;
  }
  static void SayNone() { Phone::SendToApp("OnImagePickerFailed", "No image selected!"); }
  // Call this on another thread, since reading a photo takes a while.
  static void Answer(const std::string& path, const Wish& wish) {
    const Picture picture = picture_files::Read(path, wish.longestSide);
    if (picture.width > 0 && picture_files::WritePng(picture, wish.preview)) {
      // The app gets both paths in one text, first the original and then the smaller copy, as in
      // "/photos/a.jpg,-,/cache/b.png".
      Phone::SendToApp("OnImagePickerSucceeded", path + ",-," + wish.preview);
    } else {
      Phone::SendToApp("OnImagePickerFailed", "The picture can't be read");
    }
  }

  void Add(std::string path, Picture photo) {
    // Leaves out photos that couldn't be read. Their height is 0 too, which would make the last
    // row below wrap round to a huge number.
    if (photo.width == 0) return;
    _folder->object()->SetActive(false);
    const auto texture = Texture::Create(photo.width, photo.height);
    const size_t rowSize = static_cast<size_t>(photo.width) * 4;
    // A Picture begins with its top row, but the texture takes the rows from the bottom up. Of
    // three rows, row 0 goes to place 2 and row 2 to place 0.
    for (size_t row = 0, last = static_cast<size_t>(photo.height) - 1; row <= last; ++row) {
      std::copy_n(photo.pixels.begin() + static_cast<ptrdiff_t>(row * rowSize), rowSize,
                  texture->pixels().begin() + static_cast<ptrdiff_t>((last - row) * rowSize));
    }
    texture->Apply(Pixels::Drop);

    const Ref<Button> button = Instantiate(_photo, _photos);
    button->object()->SetActive(true);
    // Each button holds its own copy of the path, so it stays valid after Add returns.
    button->onClick += {this, [this, path] { Choose(path); }};
    const Ref<RawImage> image = button->GetComponentInChildren<RawImage>();
    image->texture(texture);
    // Shows the middle of the photo as a square.
    const float width = std::min(1.0f, static_cast<float>(photo.height) / static_cast<float>(photo.width));
    // A photo of 320 by 240 gives width 0.75 and height 1, so the view starts at 0.125 and cuts an
    // eighth off each side.
    const float height = std::min(1.0f, static_cast<float>(photo.width) / static_cast<float>(photo.height));
    image->uvRect({(1.0f - width) / 2, (1.0f - height) / 2, width, height});
  }

  void Choose(const std::string& path) {
    // Copies the wish into the lambda, because Close destroys the dialog while the answer may
    // still be in the making.
    Phone::OnOwnThread([path, wish = _wish] { Answer(path, wish); });
    Close();
  }

  Ref<Label> _title;
  Ref<Button> _close;
  Ref<RectTransform> _photos;
  Ref<Button> _photo;  // the button of the first photo, which is copied for the others
  Ref<Label> _folder;  // shows the folder for photos while there are none
  Wish _wish;
  std::shared_ptr<std::atomic<bool>> _closed = std::make_shared<std::atomic<bool>>(false);
};
ENGINE_COMPONENT(PicturePicker)

static const bool kKnowsPicturePicker =
    Phone::Register("com.kestrine.zavnativeandroidutils.ZORImagePicker", {{"Show", PicturePicker::Show}});

}  // namespace engine
