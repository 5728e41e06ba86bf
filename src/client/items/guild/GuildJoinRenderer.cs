using runtime.guild;

/// <summary>Somebody who knocks at the guild's door.</summary>
public sealed class GuildJoinRenderer : ListItem
{
    [Part] Text nameLabel, levelLabel, statusLabel;
    [Part] TierStar starBar;
    [Part] Button acceptBtn, rejectBtn, infoBtn;

    GuildRequester? user;

    protected override void onAwake()
    {
        acceptBtn.onClick = () => sys.dispatch(GuildEvent.ACCEPT_REQUEST, user!.id);
        rejectBtn.onClick = () => sys.dispatch(GuildEvent.REJECT_REQUEST, user!.id);
        infoBtn.onClick = () => sys.dispatch(UserEvent.QUERY_BRIEF, user!.id);
    }

    public override void refresh()
    {
        user = data as GuildRequester;
        if (user == null) return;
        (nameLabel.text, levelLabel.text) = (user.name, strutil.param(DBC.text.lv_n, user.level));
        starBar.setTier(user.arenaTier);
        statusLabel.text = strutil.param(DBC.text.request_time, timeutil.dayfmt(Runtime.time.utc - user.requestTime));
    }
}
