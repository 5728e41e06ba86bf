/*
 * Fills a row of a guild list from either a recommendation or a bare profile. Each refresh reduces
 * both kinds to one profile field, and every label, picture and button state is set from it. The
 * click handlers are set once in onAwake and read that same field when clicked, so they follow the
 * row when it gets other data.
 */
using commdef;
using runtime.guild;

/// <summary>A guild in the street of all guilds, or one at whose door the player has knocked.</summary>
public sealed class GuildRenderer : ListItem
{
    [Part] Box gwarLabel, siegeLabel, questLabel;
    [Part] CountBar gwarStar, siegeStar;
    [Part] Text questScore, nameLabel, countLabel;
    [Part] Button joinBtn, cancelBtn, infoBtn;
    [Part] HorizontalGroup hgroup;
    [Part] Image homeImage, bannerImage;

    GuildRecommend? recommend;
    GuildProfile? profile;

    protected override void onAwake()
    {
        joinBtn.onClick = () => sys.dispatch(GuildEvent.JOIN, profile!.id);
        cancelBtn.onClick = () => sys.dispatch(GuildEvent.CANCEL_JOIN, profile!.id);
        infoBtn.onClick = () => View.open(WINDOW_ID.GUILDINFO, profile);
    }

    public override void refresh()
    {
        recommend = data as GuildRecommend;
        // A recommendation supplies the profile it wraps; otherwise the data itself must be a
        // profile. If neither fits, the row returns early and keeps its former look.
        profile = recommend?.profile ?? data as GuildProfile;
        if (profile == null) return;
        show(gwarLabel, gwarStar, profile.gwarTier);
        show(siegeLabel, siegeStar, profile.siegeTier);
        questLabel.active = questScore.node.active = profile.questPoint != 0;
        questScore.text = strutil.grouped(profile.questPoint);
        (nameLabel.text, countLabel.text) = (profile.name, $"{profile.members.Count}/{DBC.guildConstants.memberCount}");
        joinBtn.label = profile.isAutoJoin ? DBC.text.directly_join : DBC.text.request_join;
        (homeImage.sprite, bannerImage.sprite) = (GuildColours.home(profile.id), GuildColours.banner(profile.id));
        hgroup.layout();
        // A player without a guild sees either the join button or, once a request is pending here,
        // the cancel button. A player in a guild sees neither.
        bool isFree = !Runtime.guild.inGuild, knocks = Runtime.guild.isGuildRequesting(profile.id);
        (joinBtn.node.active, cancelBtn.node.active) = (isFree && !knocks, isFree && knocks);
    }

    static void show(Box label, CountBar stars, TIER tier)
    {
        label.active = stars.node.active = tier != TIER.TIER_NONE;
        // The count is set even when the atlas yields no star sprite.
        if (!DBC.tiers.TryGetValue(tier, out var row) || tier == TIER.TIER_NONE) return;
        if (Atlas.symbol?.get(row.starIcon) is { } star) stars.setSprite(star);
        stars.count = row.starCount;
    }
}
