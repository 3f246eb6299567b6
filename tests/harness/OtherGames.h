#pragma once

#include <functional>
#include <string>

#include "engine/core/Json.h"
#include "harness/Game.h"
#include "harness/HttpServer.h"

namespace ZOR {

// The maker's server with eight invented games to advertise, each with a picture and with texts in English, German and
// Japanese. A game that was prepared by it learns the server's address, and asks for the document once it has started.
//
//   OtherGames others;
//   AlmostWonGame game(ZORDealBaseType::Random, {}, others.prepare());
//   others.Arrive(game);
//   game.Tap("MoreGames");
class OtherGames {
 public:
  OtherGames();

  // For the preparation of a game, in any of the three languages.
  Game::Preparation prepare(const std::string& language = "EN");
  // Until the document and all pictures are there.
  static void Arrive(Game& game);

  // What a player sees of the game with that number.
  static std::string TitleOf(size_t number, const std::string& language = "EN");
  // The phone has it.
  static void Install(size_t number);
  // How often somebody asked for a path, such as "/seen/3".
  int Count(const std::string& path) const;

  HttpServer server;
  // A last change to the document before it is sent.
  std::function<void(engine::Json& document)> edit;

 private:
  HttpServer::Reply SendDocument(const HttpServer::Request& request) const;
};

}  // namespace ZOR
