#include <algorithm>
#include <filesystem>

#include "engine/core/Culture.h"
#include "engine/core/Digest.h"
#include "engine/core/Encoding.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

std::string ZORUtil::CalcMD5(std::string_view text) {
  std::string ascii;
  ascii.reserve(text.size());
  for (size_t place = 0; place < text.size();) {
    const char32_t character = engine::NextCharacter(text, place);
    ascii += character < 0x80 ? static_cast<char>(character) : '?';
  }
  return engine::ToHex(engine::Md5(ascii));
}

std::string ZORUtil::CalcMD5FromFile(const std::string& argFilepath) {
  if (!std::filesystem::exists(argFilepath)) return {};
  std::string bytes;
  if (!engine::ReadFile(argFilepath, bytes)) throw std::runtime_error("Can't read " + argFilepath);
  return engine::ToHex(engine::Md5(bytes));
}

std::string ZORUtil::CalcServerSignatureFromDictionary(const engine::Dictionary<std::string, std::string>& dict,
                                                       SignedText signedText, std::string_view salt) {
  std::vector<std::pair<std::string_view, std::string_view>> parameters(dict.begin(), dict.end());
  // The server sorts by letters and not by bytes, so "_" comes before "a" and "a" before "B".
  std::sort(parameters.begin(), parameters.end(),
            [](const auto& a, const auto& b) { return engine::Culture::Invariant().Compare(a.first, b.first) < 0; });

  std::string text;
  for (const auto& [key, value] : parameters) {
    if (signedText == SignedText::KeysAndValues) {
      if (!text.empty()) text += '&';
      text.append(key).append("=");
    }
    text += engine::PercentEncode(value);
  }
  return CalcMD5(text.append(salt));
}

std::string ZORUtil::Base64UrlEncode(std::string_view input) {
  std::string text = engine::ToBase64(input);
  text.resize(text.find_last_not_of('=') + 1);
  std::replace(text.begin(), text.end(), '+', '-');
  std::replace(text.begin(), text.end(), '/', '_');
  return text;
}

// A failure is logged without the token, which is secret.
engine::Json ZORUtil::GetJsonWebTokenPayloadDictionary(std::string_view argJsonWebToken) {
  const std::vector<std::string> parts = engine::Split(argJsonWebToken, ".", engine::EmptyParts::Drop);
  std::string payload = parts.size() < 2 ? "" : parts[1];
  const bool hasIllegalLength = payload.size() % 4 == 1;
  std::replace(payload.begin(), payload.end(), '-', '+');
  std::replace(payload.begin(), payload.end(), '_', '/');
  payload.resize((payload.size() + 3) / 4 * 4, '=');

  std::string text;
  engine::Json json;
  const char* failure = payload.empty()                      ? "There is no payload"
                        : hasIllegalLength                   ? "Illegal base64url string length!"
                        : !engine::FromBase64(payload, text) ? "The payload is no Base64"
                        : !engine::Json::Parse(text, json)   ? "The payload is no JSON"
                                                             : nullptr;
  if (failure) {
    ZORLogger::LogErrorFormat("Unable to parse JSON web token payload dictionary of {0} characters",
                              argJsonWebToken.size());
    ZORLogger::LogException("FormatException", failure, failure);
    return engine::Json::Object();
  }
  return json.kind() == engine::Json::Kind::Object ? json : engine::Json();
}

std::string ZORUtil::GenerateRandomJwt(const std::string& email) {
  const engine::Json header = engine::Json::Object({{"alg", "HS256"}, {"typ", "JWT"}});
  const engine::Json payload = engine::Json::Object({{"sub", email},
                                                     {"name", email},
                                                     {"iat", ZORDateTime::UtcNow().ToUnixSeconds()},
                                                     {"random", engine::Random::General().Next(0, 10000)}});
  return Base64UrlEncode(header.ToText()) + "." + Base64UrlEncode(payload.ToText()) + "." +
         Base64UrlEncode("signature");
}

}  // namespace ZOR
