#include "engine/core/Encoding.h"
#include "engine/device/Notifications.h"
#include "engine/device/Phone.h"
#include "engine/scene/Frame.h"
#include "harness/FreshGame.h"

namespace engine {
namespace {

class StandInsTest : public FreshGame {};

// Places the texts one above the other, beginning at the bottom of the picture.
struct Packing : JavaProxy {
  // The renderer reads the layout by these names. Its two texts share the left edge and begin 0
  // and 64 above the bottom of a picture of 256 by 128.
  Packing() : JavaProxy("com.kestrine.zavnativeandroidutils.ZORTexturePackerResults") {
    On("GetWidth", &Packing::GetWidth);
    On("GetHeight", &Packing::GetHeight);
    On("GetPackedTextureX", &Packing::GetX);
    On("GetPackedTextureY", &Packing::GetY);
  }
  int32_t GetWidth() { return 256; }
  int32_t GetHeight() { return 128; }
  std::vector<float> GetX() { return {0, 0}; }
  std::vector<float> GetY() { return {0, 64}; }
};

// The renderer calls PackRectangles first and draws by the layout that it returns, then gives the
// result to OnNativeTextRendered.
struct TextListener : JavaProxy {
  TextListener() : JavaProxy("com.kestrine.zavnativeandroidutils.ZORTextRendererCB") {
    On("PackRectangles", &TextListener::PackRectangles);
    On("OnNativeTextRendered", &TextListener::OnNativeTextRendered);
  }
  std::shared_ptr<Packing> PackRectangles(JavaObject sizes) {
    // The first list of the sizes is taken as the width of each text, in the order in which the
    // texts were passed.
    widths = sizes.Call<std::vector<float>>("GetPackedX");
    return Make<Packing>();
  }
  void OnNativeTextRendered(JavaObject atlas) { colors = atlas.Call<std::vector<int32_t>>("GetAtlasColors"); }

  // Counts the picture's rows that contain this colour. Row 0 is the top one.
  int CountRows(int from, int to, int32_t color) const {
    int count = 0;
    for (int row = from; row < to; ++row) {
      // The colours lie row after row, so the 256 here must match the width that Packing gives.
      const auto start = colors.begin() + row * 256;
      count += std::find(start, start + 256, color) != start + 256;
    }
    return count;
  }

  std::vector<float> widths;
  std::vector<int32_t> colors;
};

TEST_F(StandInsTest, TextRendererDrawsEachTextAtItsPlace) {
  const auto listener = Make<TextListener>();
  // Colours are signed 32-bit numbers in Java, and this value only fits into one after the cast.
  const auto green = static_cast<int32_t>(0xFF00FF00);
  JavaClass("com.kestrine.zavnativeandroidutils.ZORTextRenderer")
      .Call("RenderText", std::vector<std::string>{ToBase64("."), ToBase64("HHHH, a name that is cut")}, 40.0f, 150.0f,
            listener, green);
  ASSERT_EQ(listener->widths.size(), 2u);
  EXPECT_LT(listener->widths[0], 20.0f);
  EXPECT_GT(listener->widths[1], 100.0f);
  // The long text is cut to the limit of 150 that was passed above.
  EXPECT_LE(listener->widths[1], 150.0f);
  // This has to stop the test if it fails, because CountRows would otherwise read past the end.
  ASSERT_EQ(listener->colors.size(), 256u * 128u);
  EXPECT_GT(listener->CountRows(0, 64, green), 20);  // the long text lies above the short one
  // The layout counts from the bottom and the rows from the top. The dot at height 0 therefore
  // lies in rows 64 to 127, and the long text at height 64 in rows 0 to 63.
  const int dot = listener->CountRows(64, 128, green);
  EXPECT_GT(dot, 0);
  EXPECT_LT(dot, 12);
}

TEST_F(StandInsTest, NotificationsAreAskedForAndKept) {
  // The answer is set in advance, but the request stays pending until a frame has run, as it would
  // while a real player decides.
  Notifications::playerAnswers(NotificationPermission::Denied);
  Notifications::RequestPermission();
  EXPECT_EQ(Notifications::permission(), NotificationPermission::RequestPending);
  Frame::Run(0.1);
  EXPECT_EQ(NameOf(Notifications::permission()), "Denied");

  const auto service =
      JavaClass("com.kestrine.zavnativeandroidutils.ZORNotificationServices").Call<JavaObject>("instance");
  const auto schedule = [&](int32_t code, const char* title) {
    service.Call("scheduleNotification", int64_t{1000}, int64_t{0}, code, 1, "channel", title, "text", "text", "icon",
                 "large", "{}");
  };
  schedule(-1, "old");
  schedule(2, "other");
  schedule(-1, "new");
  // The code identifies a notification. The second one with -1 replaces the first and goes to the
  // end of the list, so two are left with "new" at index 1.
  ASSERT_EQ(Notifications::scheduled().size(), 2u);
  EXPECT_EQ(Notifications::scheduled()[1].title, "new");
  // Cancelling goes by the same code and leaves the one with -1 in place.
  service.Call("cancelNotification", 2);
  EXPECT_EQ(Notifications::scheduled().size(), 1u);
}

}  // namespace
}  // namespace engine
