#!/bin/sh
# The configuration of the outside services is shipped enciphered, as content/PluginsConfig.txt.
#     tools/plugins_config.sh show > plugins.json
#     tools/plugins_config.sh write < plugins.json
set -eu
cd "$(dirname "$0")/../content"
key=$(sed -n 's/.*"PluginConfigKey": *"\([^"]*\)".*/\1/p' Settings/ConfigurationController.json | tr -d '\n' | od -An -tx1 | tr -d ' \n')
case "${1:-}" in
    show) openssl enc -d -aes-128-ecb -a -K "$key" < PluginsConfig.txt ;;
    write) openssl enc -aes-128-ecb -a -K "$key" > PluginsConfig.txt ;;
    *) sed -n '2,4s/^# //p' "../tools/$(basename "$0")"; exit 1 ;;
esac
