#!/usr/bin/env bash
# Lists keys that the game shows although they have no text in EN.txt. Players would see the name of the key.
cd "$(dirname "$0")/.." || exit 1
unwritten=$(grep -vE '^(#|$)| = ' assets/texts/EN.txt | cut -d' ' -f1)
shown=$({
  grep -rhoE '\b(LocKey::ZOR|LocKey::Game|Key)::[A-Z]\w+' src | sed 's/.*Game::/Game./; s/.*:://'
  grep -rl 'using enum LocKey' src | xargs grep -hoE '\b[A-Z][A-Z0-9]*_[A-Z0-9_]+\b'
  grep -rhoE '"[^"]+"' assets --include=*.xml | grep -oE '(\bGame\.)?\b[A-Z][A-Z0-9]*_[A-Z0-9_]+\b'
  grep -rhoE '\bkey="[A-Z0-9_]+"' assets --include=*.xml | cut -d'"' -f2
} | sort -u | grep -xFf <(echo "$unwritten"))
[ -z "$shown" ] && exit 0
echo "assets/texts/EN.txt has no text for these keys, which are shown:"
echo "$shown"
exit 1
