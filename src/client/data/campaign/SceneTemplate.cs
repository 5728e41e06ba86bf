/*
 * Describes a battle scene and turns its whole-number percentages into scale factors; dividing by
 * 100f keeps the fraction, so 150 gives 1.5.
 */
using commdef;

namespace dbc;

public class SceneTemplate
{
    public int id;
    public string folder, engineScene, subScene;
    public SCHOOL school;
    public string music;
    public int bossScalePct, eliteScalePct, wardScalePct;
    public int[] terrains = [];

    public float bossScale => bossScalePct / 100f;
    public float eliteScale => eliteScalePct / 100f;
    public float wardScale => wardScalePct / 100f;
}
