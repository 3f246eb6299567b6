#include "app/ZORLinkManager.h"

#include <fstream>

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Reports.h"
#include "foundation/ZORTimerManager.h"
#include "harness/FreshGame.h"
#include "harness/Game.h"
#include "harness/ReportedEvent.h"

namespace ZOR {
namespace {

using Context = HandlingContext;

// A link handler that does what the test tells it, and notes each link that it is asked to follow.
class Follower : public engine::Component, public virtual ZAVILinkHandler {
 public:
  LinkStatus AttemptHandleLink(PendingLink& link, Context context) override {
    asked.push_back(link.handledKey() + "=" + link.handledValue() + "@" + std::string(engine::NameOf(context)));
    if (work) work(link);
    return answer;
  }
  void Register(const char* key, Context contexts = Context::LinkReceived | Context::DoFirstUpdateFinished,
                LinkUsageLimit limit = LinkUsageLimit::Unlimited, LinkType type = LinkType::DeepLink) {
    ZORLinkManager::RegisterLinkHandler(this, type, key, contexts, limit);
  }

  LinkStatus answer = LinkStatus::Handle;
  std::function<void(PendingLink&)> work;
  std::vector<std::string> asked;
};
ENGINE_COMPONENT(Follower)

class LinkManagerTest : public FreshGame {
 protected:
  LinkManagerTest()
      : timers(Add<ZORTimerManager>()), links(Add<ZORLinkManager>()), follower(Add<Follower>("Follower")) {
    engine::LogLines() +=
        engine::Callback<engine::LogLevel, const std::string&>([this](engine::LogLevel level, const std::string& line) {
          if (level == engine::LogLevel::Error) errors.push_back(line);
        });
  }
  void Start() { links->OnFirstUpdateFinished(); }
  void NextFrame() { timers->DoUpdate({0.02f, 0.02f}); }

  const engine::Ref<ZORTimerManager> timers;
  const engine::Ref<ZORLinkManager> links;
  const engine::Ref<Follower> follower;
  std::vector<std::string> errors;
};

TEST_F(LinkManagerTest, ReadsQueries) {
  struct Case {
    const char* text;
    const char* read;
  };
  constexpr Case CASES[] = {
      {"C=Promo%20A&x", R"({"c":"Promo A","x":""})"},
      {"a=&a=b=c&=d&&e=1&E=2", R"({"e":"2"})"},
      {"quarrow://launch?deal=7&%43=x%26y#part", R"({"deal":"7","c":"x&y"})"},
      {"quarrow://Launch", R"({"quarrow://launch":""})"},
      {"quarrow://Launch?", R"({"quarrow://launch?":""})"},
      {"", "{}"},
  };
  for (const Case& one : CASES) {
    engine::Json read = engine::Json::Object();
    for (const auto& [key, value] : ZORLinkManager::ParseUrlQueryString(one.text)) read.Set(key, value);
    EXPECT_EQ(read.ToText(), one.read) << one.text;
  }
}

TEST_F(LinkManagerTest, OffersALinkUntilItIsFollowed) {
  follower->Register("Deal", Context::BeforeDoFirstUpdate | Context::DoFirstUpdateFinished | Context::ViewDismissed);
  follower->answer = LinkStatus::Wait;
  EXPECT_FALSE(links->OnDeepLinkReceived("quarrow://launch?other=1"));
  EXPECT_TRUE(links->OnDeepLinkReceived("quarrow://launch?deal=7"));
  EXPECT_FALSE(links->OnDeepLinkReceived("quarrow://launch?deal=7")) << "it waits already";
  EXPECT_FALSE(links->OnDeepLinkReceived("quarrow://launch?deal=7&speed=2"));
  EXPECT_TRUE(links->IsLinkPending("DEAL", "7"));
  Start();
  links->AttemptHandleLink(Context::AfterStartupPrompts);
  follower->answer = LinkStatus::Handle;
  follower->work = [](PendingLink& link) { EXPECT_EQ(link.GetParameter("speed").AsText(), "2"); };
  links->OnViewDismissed();
  links->OnViewDismissed();
  EXPECT_EQ(follower->asked, (std::vector<std::string>{"deal=7@BeforeDoFirstUpdate", "deal=7@DoFirstUpdateFinished",
                                                       "deal=7@ViewDismissed"}));
  EXPECT_FALSE(links->IsLinkPending("deal", "7"));
}

TEST_F(LinkManagerTest, EachKindFindsItsHandlers) {
  follower->Register("deep");
  follower->Register("note", Context::LinkReceived, LinkUsageLimit::Unlimited, LinkType::Notification);
  follower->Register("inner", Context::LinkReceived, LinkUsageLimit::Unlimited, LinkType::Internal);
  Start();
  const ZORLinkParameters all{{"deep", "1"}, {"Note", "2"}, {"NOTE", "3"}, {"inner", "4"}};
  EXPECT_TRUE(links->OnNotificationReceived(all));
  EXPECT_TRUE(links->TriggerInternalLink("Inner", "5", {{"note", "6"}}));
  EXPECT_FALSE(links->TriggerInternalLink("note", "7"));
  EXPECT_TRUE(follower->asked.empty());
  NextFrame();
  EXPECT_EQ(follower->asked, (std::vector<std::string>{"note=3@LinkReceived", "inner=5@LinkReceived"}));
  EXPECT_TRUE(links->OnDeepLinkReceived(all)) << "which reaches handlers of every kind";
  NextFrame();
  EXPECT_EQ(follower->asked.size(), 5u);
}

// On a phone, the system and the attribution library both report a link that opened the game.
TEST_F(LinkManagerTest, ALinkThatOpenedTheGameIsFollowedOnce) {
  follower->Register("deal");
  Start();
  const std::string address = "quarrow://launch?deal=a%20b";
  for (int time = 1; time <= 2; ++time) {
    links->SetDeeplinkOpenType(DeeplinkOpenType::Application);
    links->OnDeepLinkReceived(address);
    NextFrame();
    links->SetDeeplinkOpenType(DeeplinkOpenType::AppsFlyer_Direct);
    EXPECT_FALSE(links->OnDeepLinkReceived({{"deal", "a b"}, {"link", address}}));
    NextFrame();
    EXPECT_EQ(follower->asked.size(), static_cast<size_t>(time));
  }
  EXPECT_TRUE(links->OnDeepLinkReceived({{"deal", "c"}, {"link", "quarrow://launch?deal=c"}}));
}

TEST_F(LinkManagerTest, SomeLinksCountOnceASession) {
  follower->Register("c", Context::LinkReceived, LinkUsageLimit::OncePerSession);
  Start();
  for (const char* link : {"c=a", "c=a", "c=b"}) {
    links->OnDeepLinkReceived(link);
    NextFrame();
  }
  EXPECT_EQ(follower->asked, (std::vector<std::string>{"c=a@LinkReceived", "c=b@LinkReceived"}));
}

TEST_F(LinkManagerTest, AHandlerMayThrowTriggerLinksOrBeDestroyed) {
  const auto other = Add<Follower>("Other");
  follower->Register("bad");
  other->Register("good");
  other->Register("next", Context::LinkReceived, LinkUsageLimit::Unlimited, LinkType::Internal);
  Start();
  follower->work = [](PendingLink&) { throw std::runtime_error("no"); };
  other->work = [this](PendingLink& link) {
    if (link.handledKey() == "good") links->TriggerInternalLink("next", "1");
    EXPECT_FALSE(links->AttemptHandleLink(Context::LinkReceived));
  };
  links->OnDeepLinkReceived("bad=1&good=1");
  for (int i = 0; i < 4; ++i) {
    NextFrame();
    links->AttemptHandleLink(Context::LinkReceived);
  }
  EXPECT_EQ(other->asked, (std::vector<std::string>{"good=1@LinkReceived", "next=1@LinkReceived"}));
  EXPECT_EQ(follower->asked.size(), 2u) << "a second failure is enough";
  EXPECT_FALSE(links->IsLinkPending("bad", "1"));

  links->OnDeepLinkReceived("good=2");
  other->object()->Destroy();
  NextFrame();
  EXPECT_FALSE(links->IsLinkPending("good", "2"));
  EXPECT_FALSE(links->OnDeepLinkReceived("good=3"));
}

TEST_F(LinkManagerTest, AKeyHasOneHandler) {
  follower->Register("deal");
  Add<Follower>("Thief")->Register("Deal");
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_NE(errors[0].find("Handler for link deal is already registered to Follower"), std::string::npos);
  follower->Register("deal");
  EXPECT_EQ(errors.size(), 1u);
  Start();
  follower->Register("late");
  ASSERT_EQ(errors.size(), 2u);
  EXPECT_NE(errors[1].find("Link handler Follower"), std::string::npos);
  EXPECT_TRUE(links->OnDeepLinkReceived("late=1"));
}

TEST_F(LinkManagerTest, FindsWhatIsWrongWithAHandler) {
  struct Case {
    LinkConfig config;
    const char* error;
  };
  const Case CASES[] = {
      {{follower, LinkType::DeepLink, "deal", Context::LinkReceived}, ""},
      {{nullptr, LinkType::DeepLink, "deal", Context::LinkReceived}, "Link handler for deal is not assigned"},
      {{follower, LinkType::DeepLink, "deal"}, "No handling contexts"},
      {{follower, LinkType::DeepLink, "", Context::LinkReceived}, "Missing handledLink"},
      {{follower, LinkType::DeepLink, "Deal", Context::LinkReceived}, "Link handler deal must be lowercase"},
      {{follower, LinkType::DeepLink, "abtest", Context::LinkReceived}, "used elsewhere"},
      {{follower, LinkType::DeepLink, "lrsth", Context::LinkReceived}, "used elsewhere"},
  };
  for (const Case& one : CASES) {
    errors.clear();
    const bool isRight = ZORLinkManager::ValidateLinkConfig(one.config);
    EXPECT_EQ(isRight, errors.empty());
    EXPECT_NE(engine::Join(errors, "").find(one.error), std::string::npos) << one.error;
  }
}

TEST_F(LinkManagerTest, ASceneMayNameHandlers) {
  const std::vector<std::string> folders = engine::Assets::Folders();
  engine::Assets::Folders().push_back(root + "/assets");
  std::filesystem::create_directories(root + "/assets");
  std::ofstream(root + "/assets/Links.xml") << R"(<objects>
    <object name="Links"><ZORLinkManager>
      <linkHandlers linkHandler="#follower" handledLink="deal" handledContexts="LinkReceived|ViewDismissed"/>
    </ZORLinkManager></object>
    <object id="follower"><Follower/></object>
  </objects>)";
  Game game("Links");
  EXPECT_TRUE(ZORLinkManager::instance()->OnDeepLinkReceived("deal=1"));
  EXPECT_TRUE(ZORLinkManager::instance()->AttemptHandleLink(Context::ViewDismissed));
  EXPECT_TRUE(errors.empty());
  engine::Assets::Folders() = folders;
}

TEST_F(LinkManagerTest, AnalyticsHearOfLinksButNotOfTheirSecrets) {
  Game game;
  engine::Device::ReceiveAddress("quarrow://launch?prgrst=40&prgrsth=abc&pid=ad");
  game.Open("scenes/Main");
  game.Run(1.0);
  const auto latest = [](const char* event) {
    const auto sent = engine::Reports::Sent("TreasureData", event);
    return sent.empty() ? engine::Json() : sent.back().content;
  };
  EXPECT_EQ(latest("DLOpen")["parameter_dl_link"].AsText(), "quarrow://launch?prgrst=&prgrsth=&pid=ad");

  const auto manager = ZORLinkManager::instance();
  manager->SetDeeplinkOpenType(DeeplinkOpenType::AppsFlyer_Direct);
  manager->OnDeepLinkReceived({{"deep_link_sub2", "b"}, {"adgroup_id", 7}, {"pid", ""}, {"media_source", "x"}});
  EXPECT_EQ(OwnPartOf(latest("DLOpen")),
            R"({"parameter_dl_type":"AppsFlyer_Direct","parameter_af_adgroup_id":"7","parameter_dl_sub2":"b",)"
            R"("parameter_dl_link":"quarrow://launch?prgrst=&prgrsth=&pid=ad","td_session_event":"DLOpen"})");

  struct Case {
    const char* link;
    const char* shown;
  };
  constexpr Case CASES[] = {
      {"https://x.example/a?b=1&c=%26d", "https://x.example/a?b=1&c=%26d"},
      {"quarrow://parameters?applecallback&Access_Token=x?y=z&b=1#id&state=q",
       "quarrow://parameters?applecallback&Access_Token=&b=1#id&state="},
      {"quarrow://launch%3Fmrst%3Da:1%26b%3D1", "quarrow://launch?mrst=&b=1"},
      {"code=1%262&b=%2", "code=&b=%2"},
  };
  for (const Case& one : CASES) {
    manager->OnDeepLinkReceived(one.link);
    EXPECT_EQ(latest("DLOpen")["parameter_dl_link"].AsText(), one.shown);
  }
  const auto gone = engine::SceneObject::Create("Follower")->AddComponent<Follower>();
  gone->Register("deal");
  gone->work = [](PendingLink& link) { link.SetParameterValue("parameter_dl_experience", "table"); };
  EXPECT_TRUE(manager->OnDeepLinkReceived("deal=1"));
  EXPECT_TRUE(latest("DLSuccess").isNull());
  game.Run(0.1);
  EXPECT_EQ(latest("DLSuccess")["parameter_dl_experience"].AsText(), "table");
}

}  // namespace
}  // namespace ZOR
