#pragma once

#include <algorithm>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/core/Json.h"
#include "foundation/ZORPlatformStrings.h"
#include "harness/HttpServer.h"

namespace ZOR {

// Stands in for the maker's game server. For each player, the server keeps one copy of the saved game with its version,
// and remembers which version each device wrote last. A device can only write if its game is based on the latest
// version.
class AccountServer {
 public:
  // What happens to the next write. A late one is accepted when the test calls LetLateWritesArrive().
  enum class Fate { Arrives, LosesItsAnswer, IsLate, IsLost };

  AccountServer() {
    const auto answer = [this](const char* path, Json (AccountServer::*work)(const Json&)) {
      _server.Answer(path, [this, work](const HttpServer::Request& request) {
        const std::lock_guard guard(_lock);
        Json body;
        Json::Parse(request.body, body);
        _fate = Fate::Arrives;
        const Json reply = (this->*work)(body);
        if (_fate != Fate::Arrives) return HttpServer::Reply{.hangUp = true};
        if (work == &AccountServer::Load && _damage) return _damage(reply.ToText());
        const std::string& error = reply["errorCode"].AsText();
        return HttpServer::Reply{.status = error.empty()         ? 200
                                           : error == "Outdated" ? 409
                                                                 : 403,
                                 .body = reply.ToText(),
                                 .delay = work == &AccountServer::Login  ? _secondsOfLogin
                                          : work == &AccountServer::Link ? _secondsOfLink
                                          : work == &AccountServer::Save ? _secondsOfSave
                                                                         : 0.0};
      });
    };
    answer("/login", &AccountServer::Login);
    answer("/link", &AccountServer::Link);
    answer("/load", &AccountServer::Load);
    answer("/save", &AccountServer::Save);
    _server.Answer("/unlink", {.body = "{}"});
  }

  // Call this before the game opens its scene.
  void SetAddresses() const {
    for (const auto& [file, path] : {std::pair{"Login", "/login"},
                                     {"Link", "/link"},
                                     {"Unlink", "/unlink"},
                                     {"Load", "/load"},
                                     {"Save", "/save"},
                                     {"ApplePage", "/apple"}}) {
      engine::Assets::Load<ZORPlatformStrings>(std::string("settings/accounts/") + file)->values[0].productionValue =
          _server.url(path);
    }
  }
  void SetFateOfNextWrite(Fate fate) {
    const std::lock_guard guard(_lock);
    _nextFate = fate;
  }
  // Gets the right answer to a request that loads a game, and returns the damaged answer that the server sends instead.
  using Damage = std::function<HttpServer::Reply(std::string answer)>;
  void SetDamage(Damage damage) {
    const std::lock_guard guard(_lock);
    _damage = std::move(damage);
  }
  void LetLateWritesArrive() {
    const std::lock_guard guard(_lock);
    for (const Json& request : std::exchange(_late, {})) Accept(request);
  }
  void MakeBackup() {
    const std::lock_guard guard(_lock);
    _backup = _players;
  }
  void RestoreBackup() {
    const std::lock_guard guard(_lock);
    _players = _backup;
  }
  void SetSecondsOfLogin(double seconds) {
    const std::lock_guard guard(_lock);
    _secondsOfLogin = seconds;
  }
  void SetSecondsOfSave(double seconds) {
    const std::lock_guard guard(_lock);
    _secondsOfSave = seconds;
  }
  void SetSecondsOfLink(double seconds) {
    const std::lock_guard guard(_lock);
    _secondsOfLink = seconds;
  }
  // From now on the server answers each login that the player's data was deleted.
  void DeletePlayers() {
    const std::lock_guard guard(_lock);
    _isDeleted = true;
  }
  size_t numRequests() const { return _server.requests().size(); }
  size_t numRequests(std::string_view path) const {
    return static_cast<size_t>(std::ranges::count(_server.requests(), path, &HttpServer::Request::path));
  }

 private:
  using Json = engine::Json;
  struct Player {
    int64_t version = 0;
    std::string data;
    std::map<std::string, int64_t> devices;
  };

  Json Session(const std::string& player) { return Json::Object({{"GamePlayerId", player}, {"SessionToken", player}}); }
  // Returns the player who was the first to link the identity of the request. A request without an identity belongs to
  // the player who sent it.
  std::string Owner(const Json& request) {
    for (const Json& provider : request["LinkedIdentityProviders"].items()) {
      if (provider["ProviderType"].AsText() == "KESTRINE") continue;
      const auto found =
          _owners.try_emplace(provider["ProviderIdentityToken"].AsText(), request["GamePlayerId"].AsText());
      return found.first->second;
    }
    return request["GamePlayerId"].AsText();
  }
  Json Login(const Json& request) {
    return _isDeleted ? Json::Object({{"errorCode", "GDPRDeletion"}}) : Session(Owner(request));
  }
  Json Link(const Json& request) { return Session(Owner(request)); }

  Json Load(const Json& request) {
    const Player& player = _players[request["SessionToken"].AsText()];
    if (player.version == 0) return Json::Object({{"GameData", Json::List()}});
    Json devices = Json::List();
    for (const auto& [id, version] : player.devices) {
      devices.Add(Json::Object({{"DeviceId", id}, {"Version", version}}));
    }
    return Json::Object({{"GameData", Json::List({Json::Object({{"ChunkVersion", player.version},
                                                                {"ChunkData", player.data},
                                                                {"DeviceVersions", devices}})})}});
  }
  Json Save(const Json& request) {
    _fate = std::exchange(_nextFate, Fate::Arrives);
    if (_fate == Fate::IsLate) _late.push_back(request);
    return _fate == Fate::IsLost || _fate == Fate::IsLate ? Json() : Accept(request);
  }
  Json Accept(const Json& request) {
    Player& player = _players[request["SessionToken"].AsText()];
    const Json& chunk = request["GameData"][0];
    if (chunk["ChunkVersion"].AsWhole(-1) != player.version) return Json::Object({{"errorCode", "Outdated"}});
    player.data = chunk["ChunkData"].AsText();
    player.devices[request["DeviceId"].AsText()] = ++player.version;
    return Json::Object({{"GameData", Json::List({Json::Object({{"ChunkVersion", player.version}})})}});
  }

  std::mutex _lock;
  std::map<std::string, std::string> _owners;  // each linked identity and the id of its player
  std::map<std::string, Player> _players, _backup;
  std::vector<Json> _late;
  Damage _damage;
  double _secondsOfLogin = 0.0, _secondsOfLink = 0.0, _secondsOfSave = 0.0;
  bool _isDeleted = false;
  Fate _nextFate = Fate::Arrives, _fate = Fate::Arrives;
  HttpServer _server;
};

}  // namespace ZOR
