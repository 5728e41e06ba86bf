/// <summary>The passes, each with its banner. Some open with a challenge of the one before.</summary>
public sealed class WindowChallenge : WindowBase
{
    [Part] AreaCurrency currencyArea;
    [Part] ChallengeBtn[] btns;

    protected override void onAwake()
    {
        base.onAwake();
        for (int i = 0; i < btns.Length; i++)
        {
            // A copy for each turn of the loop: the handlers would otherwise share i, which equals
            // btns.Length by the time of a click.
            int pass = i + 1;
            btns[i].button.onClick = () => enter(pass);
        }
    }

    protected override void onOpen()
    {
        updateCurrency();
        refreshAll();
    }

    public void updateCurrency() => currencyArea.update();

    public void refreshAll()
    {
        for (int i = 0; i < btns.Length; i++)
        {
            // Button 0 stands for pass 1. A pass that is not there hides its button, which keeps
            // enter from being called with its id.
            var pass = Runtime.quest.getBattlepass(i + 1);
            btns[i].node.active = pass != null;
            if (pass != null) btns[i].setData(pass);
        }
    }

    static void enter(int id)
    {
        int required = Runtime.quest.battlepasses[id].template.requireId;
        // A required id of 0 means no condition, and isGm skips it. A required challenge that
        // cannot be found does not block either, since null fails the pattern.
        if (required > 0 && !Runtime.user.isGm && Runtime.quest.getChallenge(required) is { isComplete: false } challenge)
            View.prompt(strutil.param(DBC.text.challenge_required_prev, $"{DBC.battlepasses[challenge.template.battlepass].name}-{challenge.template.name}"));
        else View.open(WINDOW_ID.BATTLEPASS, id);
    }
}
