#include <gtest/gtest.h>

#include "account/ZORNickname.h"
#include "account/ZORNicknameConfig.h"
#include "engine/assets/Assets.h"
#include "engine/device/Input.h"
#include "foundation/ZORPlatformStrings.h"
#include "harness/HttpServer.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

TEST(NicknameTest, ATakenNameIsRefusedAndAFreeOneKept) {
  HttpServer server;
  server.Answer("/name", [](const HttpServer::Request& request) {
    const bool isTaken = request.query.find("a=Ann&") != std::string::npos;
    return HttpServer::Reply{.body = isTaken ? "ERR D" : "fine"};
  });
  TableGame game(AlmostWonGame::DEAL, {}, ZORDealBaseType::Tutorial, [&server] {
    const auto set = [](const char* file, const std::string& value) {
      engine::Assets::Load<ZORPlatformStrings>(file)->values[0].productionValue = value;
    };
    set("settings/NameServer", server.url(""));
    set("settings/NameRequest", "/name");
  });
  const auto app = QuarrowGameManager::AsGM();
  ASSERT_TRUE(app->nicknameManager);
  const auto write = [&game](const char* letters) {
    game.Run(0.5);
    game.Game::Type(letters);
    game.Tap("Ok");
    for (int round = 0; round < 4; ++round) {
      EXPECT_TRUE(engine::Http::Settle());
      game.Run(0.3);
    }
  };
  int kept = 0;
  ZORNicknameConfig::Show({app, [&kept] { ++kept; }});
  write("Ann");
  EXPECT_FALSE(app->nicknameManager->HasValidNickname());
  game.SavePicture("nickname taken");
  game.Tap("Button2");
  write("a");
  EXPECT_EQ(app->nicknameManager->nickname(), "Anna") << "the refused one was there to be changed";
  EXPECT_EQ(kept, 1);

  // Whoever deletes the whole name gets the old name back.
  ZORNicknameConfig::Show(nullptr);
  game.Run(0.5);
  for (int i = 0; i < 4; ++i) game.PressKey(engine::Key::Backspace);
  write("");
  game.Tap("Button2");
  write("lie");
  EXPECT_EQ(app->nicknameManager->nickname(), "Annalie");

  // A player who doesn't wait for the slow server keeps the old name.
  server.Answer("/name", {.body = "fine", .delay = 2.0});
  int givenUp = 0;
  ZORNicknameConfig::Show(nullptr, {app, [&givenUp] { ++givenUp; }});
  game.Run(0.5);
  game.Game::Type("b");
  game.Tap("Ok");
  game.Run(1.0);
  game.Tap("Cancel");
  EXPECT_EQ(givenUp, 1);
  EXPECT_TRUE(engine::Http::Settle());
  game.Run(0.3);
  EXPECT_EQ(app->nicknameManager->nickname(), "Annalie");
  EXPECT_FALSE(ZAVUIManagerBase::instance()->GetTopDisplayedView());
}

}  // namespace
}  // namespace ZOR
