#pragma once

#include <functional>
#include <string>

#include "engine/core/Json.h"
#include "harness/Game.h"
#include "harness/HttpServer.h"

namespace ZOR {

// A local server that advertises eight invented games. The game under test first loads a document with the names and
// texts of these games, and then their pictures.
//
//   OtherGames others;
//   AlmostWonGame game(ZORDealBaseType::Random, {}, others.prepare());
//   others.Arrive(game);
//   game.Tap("MoreGames");
class OtherGames {
 public:
  OtherGames();

  // Returns a function that prepares a Game for this server. The function sets the server's address and the language,
  // which is EN, DE or JA.
  Game::Preparation prepare(const std::string& language = "EN");
  // Runs the game until it has loaded the names, texts and pictures of the advertised games.
  static void Arrive(Game& game);

  static std::string TitleOf(size_t number, const std::string& language = "EN");
  // Pretends that the advertised game with that number is installed on the phone.
  static void Install(size_t number);
  // Returns how often the game has asked the server for a path, such as "/seen/3".
  int Count(const std::string& path) const;

  HttpServer server;
  // Lets a test change the list of games before the server sends it.
  std::function<void(engine::Json& document)> edit;

 private:
  HttpServer::Reply SendDocument(const HttpServer::Request& request) const;
};

}  // namespace ZOR
