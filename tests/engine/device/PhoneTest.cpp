#include "engine/device/Phone.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/device/Device.h"
#include "engine/scene/Frame.h"
#include "engine/storage/Files.h"
#include "harness/FreshGame.h"

namespace engine {
namespace {

const std::string kUtils = "com.kestrine.zavnativeandroidutils.ZORUtils";

class PhoneTest : public FreshGame {};

// Invoke finds a method by the name given to On and converts the arguments to its parameters. The
// thread is noted along with the result, to show where the call came from.
struct Listener : JavaProxy {
  Listener() : JavaProxy("example.Listener") {
    On("onResult", &Listener::OnResult);
    On("sum", &Listener::Sum);
  }
  void OnResult(bool success, const std::string& text) {
    result = success ? text : "failed";
    thread = std::this_thread::get_id();
  }
  int32_t Sum(const std::vector<int32_t>& numbers) { return numbers.at(0) + numbers.at(1); }
  std::string result;
  std::thread::id thread;
};

TEST_F(PhoneTest, AnswersByClassAndOperationAndKeepsTheCalls) {
  const JavaClass utils(kUtils);
  Phone::Answer(kUtils, "GetUserCountryCode", "DE");
  EXPECT_EQ(utils.Call<std::string>("GetUserCountryCode", true), "DE");
  // A null answer is a valid one; the caller sees it by asking for an optional.
  Phone::Answer(kUtils, "GetUserCountryCode", nullptr);
  EXPECT_EQ(utils.Call<std::optional<std::string>>("GetUserCountryCode", false), std::nullopt);
  ASSERT_EQ(Phone::Calls(kUtils, "GetUserCountryCode").size(), 2u);
  // Calls are kept oldest first, so the first one is that with true.
  EXPECT_EQ(Phone::Calls(kUtils)[0].Argument<bool>(0), true);

  // An operation or class without an answer throws, so a slip in a name cannot pass unseen.
  EXPECT_THROW(utils.Call("NoSuchOperation"), JavaError);
  EXPECT_THROW(JavaClass("no.such.Class").Call("x"), JavaError);
  EXPECT_THROW(JavaObject().Call("x"), JavaError);
  EXPECT_THROW(utils.Call<int32_t>("GetUserAgentString"), JavaError);
  // Has is the way to ask about a class without an error.
  EXPECT_FALSE(JavaClass("no.such.Class").Has());
  Phone::Fail(kUtils, "HasPermission", "broken");
  EXPECT_THROW(utils.Call<bool>("HasPermission", "photos"), JavaError);
}

TEST_F(PhoneTest, CallsBackOnAThreadOfItsOwnAndKeepsTheListener) {
  const auto listener = Make<Listener>();
  // A weak pointer watches the second listener without keeping it alive.
  std::weak_ptr<Listener> watched;
  {
    const auto dropped = Make<Listener>();
    watched = dropped;
    Phone::Answer("example.Library", "start", [](const JavaCall& call) {
      // The thread holds a share of the proxy, so the call still finds its listener after the test
      // has let go of it.
      Phone::OnOwnThread([proxy = call.Argument<std::shared_ptr<JavaProxy>>(0)] {
        proxy->Invoke("onResult", {true, "done"});
      });
      return nullptr;
    });
    JavaClass("example.Library").Call("start", listener);
    JavaClass("example.Library").Call("start", dropped);
    // The recorded calls hold their arguments, and with them the listener, which would then never
    // expire.
    Phone::ForgetCalls();
  }
  // This must come before the checks: it waits for the phone's threads, which write the result
  // without a lock.
  Phone::Settle();
  EXPECT_EQ(listener->result, "done");
  EXPECT_NE(listener->thread, std::this_thread::get_id());
  EXPECT_TRUE(watched.expired());

  EXPECT_EQ(listener->Invoke("sum", {std::vector<int32_t>{2, 3}}).As<int32_t>(), 5);
  // The parameter is a bool, and the number 1 is not taken for one.
  EXPECT_THROW(listener->Invoke("onResult", {1, "x"}), JavaError);
  EXPECT_THROW(listener->Invoke("gone", {}), JavaError);
}

TEST_F(PhoneTest, SettingsFileAnswersAlsoByTheFirstArgument) {
  const std::string path = Folders::Data() + "/phone.json";
  // An object under an operation's name gives one answer for each first argument, while a plain
  // value answers as it stands.
  ReplaceFile(path, R"({"example.Params": {"version": 7, "getInt": {"Hints": 3}}})");
  EXPECT_TRUE(Phone::LoadAnswers(path));
  const JavaClass params("example.Params");
  EXPECT_EQ(params.Get<int32_t>("version"), 7);
  EXPECT_EQ(params.Call<int32_t>("getInt", "Hints", 1), 3);
  // The file says nothing about "Others". The answer is then null, and the default of 1 in the
  // call is not used.
  EXPECT_EQ(params.Call<std::optional<int32_t>>("getInt", "Others", 1), std::nullopt);
  // The file has the number 3 here, but a text is asked for. With answers from a file this does
  // not throw.
  EXPECT_EQ(params.Call<std::string>("getInt", "Hints", ""), "") << "a slip of the pen stops nothing";
  EXPECT_FALSE(Phone::LoadAnswers(path + "x"));
}

TEST_F(PhoneTest, SharedPreferencesKeepTypes) {
  // Opens the preferences anew each time, so the values read come from what was committed and not
  // from the editor.
  const auto open = [] { return CurrentActivity().Call<JavaObject>("getSharedPreferences", "file", 0); };
  const JavaObject editor = open().Call<JavaObject>("edit");
  editor.Call<JavaObject>("putInt", "key", 5);
  EXPECT_TRUE(editor.Call<bool>("commit"));
  EXPECT_EQ(open().Call<int32_t>("getInt", "key", 1), 5);
  EXPECT_EQ(open().Call<int32_t>("getInt", "none", 1), 1);
  // The key holds an int. Reading it as another type throws and does not fall back to the default.
  EXPECT_THROW(open().Call<bool>("getBoolean", "key", false), JavaError);
  JavaClass(kUtils).Call("ClearSharedPreferences", "file");
  EXPECT_FALSE(open().Call<bool>("contains", "key"));
}

TEST_F(PhoneTest, OpensOnlyLinksThatAreSafe) {
  // These have a scheme that is refused, or none at all.
  for (const char* link : {"file:///etc/passwd", "javascript:alert(1)", "--version", ""}) {
    EXPECT_FALSE(Device::OpenLink(link)) << link;
  }
  // The case of the scheme makes no difference, and the link is passed on as it was written.
  EXPECT_TRUE(Device::OpenLink("HTTPS://example.com"));

  const JavaClass intents("android.content.Intent");
  const JavaObject mail = JavaObject::New("android.content.Intent", intents.Get<std::string>("ACTION_SENDTO"),
                                          JavaClass("android.net.Uri").Call<JavaObject>("parse", "mailto:"));
  mail.Call<JavaObject>("putExtra", intents.Get<std::string>("EXTRA_EMAIL"), std::vector<std::string>{"a@b.c"});
  mail.Call<JavaObject>("putExtra", intents.Get<std::string>("EXTRA_SUBJECT"), "Help & more");
  mail.Call<JavaObject>("putExtra", intents.Get<std::string>("EXTRA_TEXT"), "1\n2");
  // The mail is wrapped in a chooser, and the link has to be made from the intent inside it.
  CurrentActivity().Call("startActivity", intents.Call<JavaObject>("createChooser", mail, "Send"));
  // The refused links leave no trace. In the mail's fields @, space, & and the line break become
  // %40, %20, %26 and %0A; a bare & would begin a new field.
  EXPECT_EQ(Device::openedLinks(),
            (std::vector<std::string>{"HTTPS://example.com", "mailto:a%40b.c?subject=Help%20%26%20more&body=1%0A2"}));
}

TEST_F(PhoneTest, FactsReachThePhonesClasses) {
  Device::facts().model = "Pad 7";
  Device::facts().language = SystemLanguage::Norwegian;
  EXPECT_EQ(JavaClass("android.os.Build").Get<std::string>("MODEL"), "Pad 7");
  const JavaObject locale = JavaClass("java.util.Locale").Call<JavaObject>("getDefault");
  // Norwegian is one language to the engine, while Java's code for it names the written form, nb.
  EXPECT_EQ(locale.Call<std::string>("getLanguage"), "nb");

  std::vector<std::string> later;
  // This address comes before anyone listens. The callback added below hears only the later one,
  // so whoever joins late must not count on being told of earlier ones.
  Device::ReceiveAddress("quarrow://launch");
  Device::addressOpened() +=
      Callback<const std::string&>([&](const std::string& address) { later.push_back(address); });
  Frame::Run(0.1);
  Device::ReceiveAddress("quarrow://parameters");
  EXPECT_EQ(later, std::vector<std::string>{"quarrow://parameters"});
}

}  // namespace
}  // namespace engine
