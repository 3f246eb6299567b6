#include "daily/multiplayer/ZORMultiplayerGhostMatch.h"

#include <algorithm>

#include "engine/scene/RecordJson.h"

namespace ZOR {

void ZORMultiplayerGhostMatch::Fields(engine::FieldVisitor& fields) {
  fields("matchId", matchId);
  fields("timeScale", timeScale);
  fields("gameOptions", gameOptions);
  fields("opponentDisplayName", opponentDisplayName);
  fields("deckString", deckString);
  fields("playTime", playTime);
  fields("source", source);
  fields("platform", platform);
  fields("opponentMiniMoves", opponentMiniMoves);
}

void ZORMultiplayerGhostMatches::Fields(engine::FieldVisitor& fields) {
  fields("matches", matches);
}

std::string ZORMultiplayerGhostMatches::ToJson() {
  return engine::RecordToJson(*this).ToText();
}

std::shared_ptr<ZORMultiplayerGhostMatches> ZORMultiplayerGhostMatches::FromJson(std::string_view text) {
  engine::Json json;
  auto list = std::make_shared<ZORMultiplayerGhostMatches>();
  if (!engine::Json::Parse(text, json) || !engine::RecordFromJson(json, *list)) return nullptr;
  const bool isPlayable = !list->matches.empty() && std::ranges::none_of(list->matches, [](const auto& match) {
    return match.opponentMiniMoves.empty();
  });
  return isPlayable ? list : nullptr;
}

}  // namespace ZOR
