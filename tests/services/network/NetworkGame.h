#pragma once

#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "engine/scene/Frame.h"
#include "harness/FreshGame.h"
#include "harness/HttpServer.h"
#include "services/network/ZORNetworkingManager.h"

namespace ZOR {

// A game with only the networking manager and a server. The text `log` keeps everything that is logged.
class NetworkGame : public FreshGame {
 protected:
  NetworkGame() {
    engine::LogLines() += engine::Callback<engine::LogLevel, const std::string&>(
        [this](engine::LogLevel, const std::string& line) { log += line + "\n"; });
  }

  // Waits until all requests are answered, including those that follow from an answer.
  static void AwaitAnswers() {
    for (int round = 0; round < 3; ++round) {
      EXPECT_TRUE(engine::Http::Settle());
      engine::Frame::Run(0.02);
    }
  }
  ZORNetworkingManager::RESTResponseHandler Keep() {
    return ZORNetworkingManager::RESTResponseHandler(
        [this](const ZAVRESTResponse& response) { responses.push_back(response); });
  }

  const engine::Ref<ZORNetworkingManager> manager = Add<ZORNetworkingManager>();
  HttpServer server;
  std::vector<ZAVRESTResponse> responses;
  std::string log;
};

}  // namespace ZOR
