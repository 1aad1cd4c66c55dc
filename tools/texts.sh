#!/usr/bin/env bash
# Looks after the files of texts in content/Configs/LocaleConfig.
#   check          names every key that a source, template or table uses and English lacks, and every key that a language
#                  has twice, as a merge may leave it; then what is untranslated, and what GLOSSARY.md says otherwise;
#                  ./test runs it
#   untranslated   names every text that another language lacks, or whose placeholders differ from the English ones
#   sort           sorts each file by key; of two lines with one key the later stays, as it does in the game
cd "$(dirname "$0")/.."
export LC_ALL=C
folder=content/Configs/LocaleConfig
faq=content/Configs/Cooking/CommonConfig/faq.json mails=server/data/mails.json coupons=server/data/coupons.json
no_keys='UI_RouletteDrawNew_BG_Person|UI_transition_02|UI_PopBoard_bg|UI_PopBoard_bg_Challenge|UI_TOP|UI_BOTTOM'  # names of other things that look like keys, with | between them

# Split at its quotation marks, an entry's line has the key in the fourth field.
entries() { grep -h '^{"Key"' "$folder/locale_loading_$1.json" "$folder/locale_$1.json"; }

# Lines of the form file:line:"key". What ends in "_" is only the beginning of a key. Blanks behind one don't count, as in
# the game, and so a table's key that has some is never found.
named_keys() {
    local name='[A-Za-z0-9_]*[A-Za-z0-9]'
    git grep --untracked -nE '"(&key\.|&amp;key\.|@|UI_)' -- game content ":!$folder" ':!content/sprites' ':!*.md' |
        grep -vE '^[^:]+:[0-9]+: *(//|<!--)' |
        awk -v key="\"(&key[.]|&amp;key[.]|@|UI_)$name *\"" '{
            split($0, place, ":")
            for (rest = $0; match(rest, key); rest = substr(rest, RSTART + RLENGTH))
                print place[1] ":" place[2] ":" substr(rest, RSTART, RLENGTH)
        }' | sed -E 's/"(&key\.|&amp;key\.|@)/"/; s/ *"$/"/' | grep -vE "\"($no_keys)\"$"
    grep -Hn "^ *SAME_KEY($name);" game/ui/msg_box_keys.h | sed -E 's/ *SAME_KEY\((.*)\);/"\1"/'
}

check() {
    awk -F '"' -v file="$folder/locale_en.json" '
        NR == FNR { english[$4]; next }
        !($2 in english) { print $1 " " $2 " has no English text; add a line to " file; failed = 1 }
        END { exit failed }' <(entries en) <(named_keys)
}

doubled() {
    awk -F '"' '
        FNR == 1 { language = FILENAME; sub(/.*_/, "", language) }
        /^\{"Key"/ && $4 != "~language" && seen[language, $4]++ { print FILENAME ":" FNR ": " $4 " is there twice"; failed = 1 }
        END { exit failed }' "$folder"/*.json
}

untranslated() {
    local file code failed=0
    for file in "$folder"/locale_loading_*.json; do
        code=$(basename "${file##*_}" .json)
        awk -F '"' -v code="$code" '
            function placeholders(line) { gsub(/%%/, "", line); return gsub(/%[sS]|\{[0-9]+/, "", line) }
            NR == FNR { own[$4] = $0; next }
            !($4 in own) { print code " lacks " $0; failed = 1; next }
            placeholders(own[$4]) != placeholders($0) { print code " has other placeholders than " $0; failed = 1 }
            END { exit failed }' <(entries "$code") <(entries en) || failed=1
        speaks "$code" || failed=1
    done
    return $failed
}

# Whether the code knows that language, and it has a font, and texts in the support's answers and the server's letters,
# which hold their own translations.
speaks() {
    local code=$1 failed=0
    grep -q "\"$code\"" game/config/supported_locales.h || { echo "$code has texts, but game/config/supported_locales.h lacks it"; failed=1; }
    grep -q "{\"$code\", " game/services/language_model.cpp || { echo "game/services/language_model.cpp lacks a name for $code"; failed=1; }
    [ -f "content/fonts/${code^}/LocaleFont_${code^} SDF.font" ] || { echo "$code lacks a font in content/fonts/${code^}/"; failed=1; }
    [ "$code" = en ] && return $failed
    [ "$(grep -c "\"${code^}\": " $faq)" = "$(grep -c '"En": ' $faq)" ] || { echo "$code lacks texts in $faq"; failed=1; }
    [ "$(grep -c "\"$code\": " $mails)" = "$(grep -c '"id": ' $mails)" ] || { echo "$code lacks texts in $mails"; failed=1; }
    [ "$(grep -c "\"$code\": " $coupons)" = "$(grep -c '"rewards": ' $coupons)" ] || { echo "$code lacks texts in $coupons"; failed=1; }
    return $failed
}

# What a machine can see of GLOSSARY.md.
unlike_the_glossary() {
    local code words failed=0
    if grep -HnE '"Value": "(.*[^[:alnum:]])?([xX](%s|[0-9]).*|.*[.]{3}.*)"' "$folder"/locale_*.json ||
        git grep --untracked -nE ' text="[xX] ?[0-9]+"' -- 'content/*.xml'; then
        echo "Write ×2 instead of x2, and … instead of three dots" && failed=1
    fi
    while IFS='|' read -r _ code words _; do
        words=$(sed 's/^ *//; s/ *$//; s/, */|/g' <<<"$words")
        LC_ALL=C.UTF-8 grep -HniE "\"Value\": \".*($words)" "$folder"/locale_{loading_,}"${code// /}".json &&
            echo "GLOSSARY.md has another word for this" && failed=1
    done < <(sed '1,/^## Not these/d' "$folder/GLOSSARY.md" | grep -E '^\| [a-z]+ \|')
    if grep -HnE '^ *(\{"Key"|"[Ff]r").*( !| \?| :| ;| »|« )' "$folder"/locale_{loading_,}fr.json $faq $mails $coupons ||
        grep -HnE '^ *(\{"Key"|"[Rr]u").* —' "$folder"/locale_{loading_,}ru.json $faq $mails $coupons; then
        echo "Write a no-break space there, so that no line begins with that sign" && failed=1
    fi
    titles_without_capitals || failed=1
    return $failed
}

titles_without_capitals() {
    awk -F '"' '
        NR == FNR { title[$2]; next }
        $4 in title && $8 !~ /[.] / {
            for (n = split($8, word, " "); n > 0; --n)
                if (word[n] ~ /^[a-z]/ && word[n] !~ /^(a|an|the|and|or|of|to|for|on|in|at|by|from|with)$/) {
                    print "This title needs capitals: " $0
                    failed = 1
                    break
                }
        }
        END { exit failed }' <(git grep --untracked -hoE 'title="@[^"]*"|<[a-z_.]*ribbon [^>]*text="@[^"]*"' -- content |
        sed -E 's/.*"@(.*)/"\1/') <(entries en)
}

sort_files() {
    local file lines
    for file in "$folder"/*.json; do
        lines=$(grep '^ *{' "$file" | sed 's/^ *//; s/,* *$/,/' | tac | sort -s -u -t '"' -k 4,4 | sed '$ s/,$//')
        printf '[\n%s\n]\n' "$lines" >"$file"
    done
}

case $1 in
    check) check && doubled && untranslated && unlike_the_glossary ;;
    untranslated) untranslated ;;
    sort) sort_files ;;
    *) echo "Usage: tools/texts.sh check|untranslated|sort" >&2 && exit 2 ;;
esac
