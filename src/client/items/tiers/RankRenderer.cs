/*
 * Shows one row of a guild or player ranking and asks for details when its button is tapped.
 * refresh and onInfoClick each switch on the type of data, so a new kind of row needs a case in
 * both.
 */
using commdef;
using runtime.gwar;
using runtime.siege;

/// <summary>A place in a ranking of players or guilds, with a way to learn more about them.</summary>
public sealed class RankRenderer : ListItem
{
    [Part] TierStar tierStar;
    [Part] Text levelLabel, nameLabel, scoreLabel, rankLabel;
    [Part] Button infoBtn;

    protected override void onAwake() => infoBtn.onClick = onInfoClick;

    public override void refresh()
    {
        // Data of another type matches no case and leaves the labels as they were.
        switch (data)
        {
            case GwarRank guild: show(guild.tier, guild.name, guild.score, guild.rank, 0); break;
            case SiegeRank guild: show(guild.tier, guild.name, guild.score, guild.rank, 0); break;
            case runtime.arena.RankUser user: show(user.tier, user.name, user.score, user.rank, user.level); break;
            case runtime.rta.RankUser user: show(user.tier, user.name, user.score, user.rank, user.level); break;
        }
    }

    void show(TIER tier, string name, int score, int rank, int level)
    {
        tierStar.setTier(tier);
        nameLabel.text = name;
        scoreLabel.text = $"{score}";
        rankLabel.text = $"{rank}";
        // Guilds have no level and pass 0, which blanks the label; a player of level 40 gets the
        // lv_n text with 40.
        levelLabel.text = level == 0 ? "" : strutil.param(DBC.text.lv_n, level);
    }

    void onInfoClick()
    {
        var (question, id) = data switch
        {
            GwarRank guild => (GuildEvent.SEARCH_ID, guild.id),
            SiegeRank guild => (GuildEvent.SEARCH_ID, guild.id),
            runtime.arena.RankUser user => (UserEvent.QUERY_BRIEF, user.userId),
            runtime.rta.RankUser user => (UserEvent.QUERY_BRIEF, user.userId),
            _ => ("", 0L),
        };
        // Unknown data comes out of the switch with id 0, and then nothing is sent.
        if (id != 0) sys.dispatch(question, id);
    }
}
