/// <summary>The defence of a guild war: two teams that fight one after the other. Each kind of monster comes once.</summary>
public sealed class WindowGwarplacement : PlacementWindow
{
    protected override BATTLE_SCENE scene => BATTLE_SCENE.GWAR;

    protected override int[] savedTeam
    {
        get
        {
            int size = DBC.gwarConstants.battleMonsterMax;
            int[] ids = new int[2 * size];
            foreach (var (i, monster) in (Runtime.gwar?.selfDefense.monsters1 ?? []).Take(size).Index()) ids[i] = monster?.id ?? 0;
            foreach (var (i, monster) in (Runtime.gwar?.selfDefense.monsters2 ?? []).Take(size).Index()) ids[size + i] = monster?.id ?? 0;
            return ids;
        }
    }

    protected override bool oneOfKind => true;

    protected override void complete()
    {
        sys.dispatch(GwarEvent.SET_DEFENSE, _builder!.getFormation(), _team2!.getFormation());
        Close();
    }

    protected override void test() => View.open(WINDOW_ID.PREGWAR, (int[])[.. _builder!.getFormation(), .. _team2!.getFormation()]);
}
