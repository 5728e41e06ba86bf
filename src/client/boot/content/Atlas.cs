using dbc;
using runtime.monster;

/// <summary>All groups of icons by name. Those that nearly every view needs have a field of their own.</summary>
public static class Atlas
{
    public static SpriteAtlas? index, common, skill, chara, challenge, shop, rune, relic, trophy, symbol, portrait, banner;

    /// <summary>A group that could not be loaded stays in here as nothing, so that it is looked for once only.</summary>
    public static readonly Dictionary<string, SpriteAtlas?> atlasMap = [];
    public static Dictionary<string, SpriteAtlas?>? emojiMap;

    public static void init()
    {
        if (symbol != null) return;
        symbol = loadAndMap("symbol");
        common = loadAndMap("common");
        skill = loadAndMap("skill");
        chara = loadAndMap("chara");
        shop = loadAndMap("shop");
        rune = loadAndMap("rune");
        relic = loadAndMap("relic");
        challenge = loadAndMap("challenge");
        trophy = loadAndMap("trophy");
        portrait = loadAndMap("portrait");
        banner = loadAndMap("banner");
    }

    public static SpriteAtlas? loadAndMap(string name) =>
        atlasMap.TryGetValue(name, out var known) ? known : atlasMap[name] = ResourceManager.loadAtlas("atlas/" + name, name);

    public static SpriteAtlas? getByName(string name) => name == "index" && index != null ? index : loadAndMap(name);

    /// <summary>"shop/scroll" is an icon of the group "shop"; a name alone is one of "common".</summary>
    public static Sprite? getSprite(string url)
    {
        if (url == "") return null;
        string[] parts = url.Split('/');
        return parts.Length < 2 ? loadAndMap("common")?.get(url) : loadAndMap(parts[0])?.get(parts[1]);
    }

    public static void initEmoji()
    {
        if (emojiMap != null) return;
        emojiMap = [];
        loadEmoji("miner");
    }

    public static SpriteAtlas? loadEmoji(string name)
    {
        emojiMap ??= [];
        return emojiMap.TryGetValue(name, out var known) ? known : emojiMap[name] = ResourceManager.loadEmojiAtlas("emoji/" + name, name);
    }

    public static SpriteAtlas? getEmoji(string name) => loadEmoji(name);

    public static Sprite? getSkill(MonsterSkill of) => getSkill(of.template, of.icon);
    public static Sprite? getSkill(Skill of) => getSkill(of.template, of.icon);
    public static Sprite? getSkill(SkillTemplate of) => getSkill(of, of.icon);

    /// <summary>What a relic can do bears the picture of the relic, whoever wears it.</summary>
    static Sprite? getSkill(SkillTemplate template, string icon) => template.fromRelic ? relic?.get(template.icon) : skill?.get(icon);
}
